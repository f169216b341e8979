import { msgClassify } from '../src/shared/messageMenu.ts'
import { alarmsOf, isUntreated } from './alarms.ts'
import { answer, teamOf } from './answer.ts'

answer(msgClassify, ({ orgCode }, who) => ({ personOrganMsgCount: alarmsOf(teamOf(who, orgCode).orgCode).filter(isUntreated).length }))
