// The two water systems, whose screens are the same but for what stands here.
import { useRoute } from 'vue-router'
import type { RouteName } from '../../../core/navigation'

interface WaterSystem {
  sysId: 1 | 2
  app: string
  title: string
  list: `/${string}`
  /** The routes of its screens. */
  overview: RouteName
  pump: RouteName
  pressure: RouteName
  flow: RouteName
  level: RouteName
  records: RouteName
  /** The first part of its drawings' names, and the captions on them. */
  drawing: string
  end: string
  main: string
  /** A level has its state even before its first report. */
  alwaysRated?: true
  /** Under which the phone keeps that the guides were seen. */
  marks: { list: string, picture: string }
}

/** By the first part of their addresses. */
const systems: Record<string, WaterSystem> = {
  fireCockSystem: {
    sysId: 2, app: 'APP_COCK_INSIDE', title: '消火栓系统', list: '/fireCockSystem/fireCockSystemList', overview: 'fireCockSystemInfo',
    pump: 'fireCockPumpDetail', pressure: 'fireCockPressDetail', flow: 'fireCockWaterlevelgauge', level: 'fireCockLiquidDetail', records: 'fireCockHandler',
    drawing: 'fireCock', end: '消火栓末端压力', main: '消火栓主管网压力', alwaysRated: true, marks: { list: 'isFirstListCock', picture: 'isFirstImgCock' },
  },
  watersysterm: {
    sysId: 1, app: 'APP_WATER', title: '自动喷水灭火', list: '/watersysterm/watersystermlist', overview: 'watersysterminfo',
    pump: 'pumpDetail', pressure: 'pressDetail', flow: 'waterlevelgauge', level: 'liquidDetail', records: 'waterhandler',
    drawing: 'water', end: '喷淋末端压力', main: '喷淋主管网压力', marks: { list: 'isFirstList', picture: 'isFirstImg' },
  },
}

/** The system of the page. */
export const useSystem = () => systems[useRoute().path.split('/')[1]!]!
