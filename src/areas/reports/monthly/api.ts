import { get, type Id, type Request } from '../../../core/request'

export interface ReportRow {
  bid: Id
  /** Begins with year, dash and month. */
  time?: string
  /** When it was published. */
  execTime?: string
}
export const reports = get<{ orgCode: Id, bid: Id, years: number }, ReportRow[]>('/platform/statistics/monthly/list')

// A report lies in eight open files, one for each topic. The shared link reads them, too: they take no login.

/** A figure that is missing counts as 0. */
type Figures<Name extends string> = { [Figure in Name]?: Id | null }
/** What a month's bars show. */
export type Totals<Name extends string> = Figures<Name>[] | '' | null
interface Topic<Figure extends string, Row, Total extends string = never> {
  basisData?: Figures<Figure> | null
  listData?: Row[] | null
  lastMonth?: Totals<Total>
  thisMonth?: Totals<Total>
}
export interface Point { pumpDate?: string, rateCount?: Id | null }

export interface Files {
  basisInfo: { basisData?: { buildingName?: string, execTime?: string } & Figures<'rateCount' | 'finishFinish' | 'maintainCount'> | null }
  facilityInfo: {
    /** `isScore` 0: about the safety score, else about the share of sound devices. `judge`: as the month before, better or worse. */
    basisData?: Figures<'isScore' | 'maxCount' | 'minCount' | 'avgCount' | 'judge'> | null
    lastMonth?: Point[] | '' | null
    thisMonth?: Point[] | '' | null
  }
  faultInfo: Topic<
    'currentFault' | 'currentSys' | 'currentPerson' | 'currentFrequent' | 'currentRepaired' | 'currentAvgDuration' | 'prevAvgDuration',
    { devnum?: string, comment?: string, devtype?: string, faultCount?: Id, remark?: string }, 'faultCount' | 'ignoreCount' | 'resetCount' | 'repairedCount'
  >
  fireInfo: Topic<
    'currentReport' | 'currentFinish' | 'currentPerson' | 'currentSys' | 'currentTime' | 'currentFrequent',
    { devnum?: string, comment?: string, fireCount?: Id }, 'totalCount' | 'distortCount' | 'sysCount' | 'personCount'
  >
  waterInfo: {
    /** `statusCount`: minutes in manual mode. */
    basisData?: Figures<'statusCount' | 'startCount' | 'abnormal'> | null
    waterPumpTotal?: Id | null
    thisMonth?: { pumpDate?: string, pumpCount?: Id | null }[] | '' | null
    listData?: { pointid?: string, comment?: string, devtype?: string, sysname?: string }[] | null
  }
  maintainInfo: {
    basisData?: Figures<'num' | 'changeCount' | 'fireCount' | 'faultCount' | 'avgGrade'> & {
      target?: { targetName?: string, targetCount?: Id }[] | null
      sysDev?: { sysName?: string, sysCount?: Id }[] | null
    } | null
    listData?: Job[] | null
  }
  workInfo: Topic<'peopleCount' | 'fireCount' | 'faultCount', { userName?: string, fireCount?: Id, faultCount?: Id }>
  serviceInfo: { basisData?: Figures<'pushCount' | 'smsCount' | 'voiceCount' | 'serveCount'> | null }
}
export interface Job { startTime?: string, endTime?: string, targetName?: string, pointCount?: Id, fireCount?: Id, faultCount?: Id, starLevel?: Id }

export const REPORTS = '/open/api/monthly/report'
/** `month` is written "2019/05". */
export const reportFile = <Name extends keyof Files>(name: Name, month: string, bid: Id): Request<Files[Name]> =>
  ({ path: `${REPORTS}/${month}/${encodeURIComponent(bid)}/${name}.json`, method: 'get', headers: {} })
