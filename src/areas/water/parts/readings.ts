// How a reading and its state look in lists.
import type { Id } from '../../../core/request'
import { same } from '../../../core/session'
import type { IconId } from '../../../kit/icons/sprite'
import { isBlank } from '../../../kit/tools'
import type { LevelRow, ReadingRow } from '../api'

/** By the state code: 0 normal, 1 too low, 2 too high. */
const colors: Record<string, string> = { '': '#5ABA69', 0: '#5ABA69', 1: '#FF5044', 2: '#FFB438' }
const tags: Record<string, [word: string, color: string]> = { 1: ['过低', '#FF5044'], 2: ['过高', '#FFB438'] }
const flags: Record<string, IconId> = { 0: 'icon-f-press-nomarl', 1: 'icon-f-press-low', 2: 'icon-f-press-high' }

/** On a dark ground, and among the devices of a kind. Without a state there is no colour. */
const bright: Record<string, string> = { 0: '#5aba69', 1: '#F56960', 2: '#FCA10A' }

export const brightOf = (code: unknown) => bright[String(code)]
export const colorOf = (code: unknown) => colors[String(code)] ?? '#EFB444'
export const tagOf = (code: unknown) => tags[String(code)]
export const flagIconOf = (code: unknown) => flags[String(code)]

/** Levels name some things differently. */
export const asReading = ({ pointid, pid, pointDesc, typeName, logtime, value, state }: LevelRow): ReadingRow =>
  ({ pid: isBlank(pointid) ? pid : pointid, pointDesc, devTypeName: typeName, logTime: logtime, value, flag: state })

/** What a pump is among the others, with its colour. */
export const roleOf = (isMain: unknown) => same(isMain, 1) ? ['主泵', '#40aaff'] as const : same(isMain, 0) ? ['备泵', 'rgba(116,137,154,1)'] as const : undefined

/** A pump's current in a record of what it did. */
export const currentOf = (elec?: Id | null) => `${Number(elec) ? elec : '--'}A`
