// The kinds of messages: how the hub and the class page show them, what their lists look like, and where a message leads.
import type { IconId } from '../../../kit/icons/sprite'
import { isBlank } from '../../../kit/tools'
import type { RouteName, Values } from '../../../core/navigation'
import type { Id } from '../../../core/request'
import { same } from '../../../core/session'
import { faultMsgs, fireMsgs, imMsgList, msgList, riskMsgs, videos, wbMsgList, type MessageQuery, type MessageRecord } from '../api'

interface Target {
  name: RouteName
  /** What its address needs; a message that lacks one of them leads nowhere. */
  needs?: Values
  /** What else goes along. */
  more?: Values
  query?: Record<string, string>
  /** What it reads from the local storage. */
  stored?: Values
}

export interface MessageType {
  /** The route of its list. */
  name: RouteName
  title: string
  icon: IconId
  /** The ground of the icon: on the hub, on the class page. */
  colors: [hub: string, ofClass: string]

  /** The list's own title. */
  listTitle?: string
  /** The list names no team. */
  teamless?: true
  endpoint?: typeof msgList | typeof faultMsgs
  query?: Partial<MessageQuery>
  /** Stands for the title's first letter. */
  avatar?: [icon: IconId, color: string]
  /** Of the texts, only `content` shows. */
  brief?: true
  /** `content` holds several lines, with ";" between them. */
  lines?: true
  /** The words for `flowStatus`. Such a list loads again on each return: what was opened may have been handled. */
  states?: Record<Id, [word: string, color: string]>
  filter?: [word: string, flowStatus: string][]
  /** The messages are about fires, and decided in place. */
  decided?: true
  /** A first page without messages leaves those shown. */
  keeps?: true
  /** Where a message leads; or what the user is told instead. Without either it has no link. */
  go?: (message: MessageRecord, list: { orgCode: Id, ruleTime?: Id }) => Target | string | undefined
  /** The whole message can be tapped, not only its link. */
  whole?: true
}

const from = 'msg'
export const WRONG = '信息有误!'

/** Where a message leads, or what the user is told instead. */
export function targetOf({ go }: MessageType, message: MessageRecord, list: { orgCode: Id, ruleTime?: Id }) {
  const target = go?.(message, list)
  return typeof target === 'object' && Object.values(target.needs ?? {}).some(isBlank) ? WRONG : target
}

const [waiting, done, blue] = ['#F5A623', '#717171', '#238AED']
const openFire: [string, string] = ['待处理', '#FF8A00']

/** How an electrical device is shown, by its type: the tab, and whether its charts have one phase or three. */
const electrical: Record<number, [tab: string, genre: string]> = { 1967: ['tab0', '0'], 1968: ['tab0', '1'], 1963: ['tab1', ''], 1969: ['tab2', ''] }

export const types: Record<Id, MessageType> = {
  1: {
    name: 'noticesystem', title: '系统消息', icon: 'icon-announcement', colors: ['#64B5F6', '#64B5F6'],
    avatar: ['combined-shape-a', '#9DDBFB'], teamless: true,
  },
  2: {
    name: 'noticeapplyteam', title: '团队消息', icon: 'icon-o-group', colors: ['#8A97D2', '#A859CF'],
    avatar: ['icon-o-group', '#BEC8EB'],
    go: ({ objId, flowStatus }, { orgCode }) => same(flowStatus, 0)
      ? { name: 'teammanageinfo', needs: { applyid: objId }, more: { orgCode, from }, stored: { selectOrg: orgCode } }
      : undefined,
  },
  3: { name: 'noticebuilding', title: '建筑', icon: 'icon-building1', colors: ['#8DD789', '#7AD44B'] },
  4: {
    name: 'noticefire', title: '火警', icon: 'icon-o-alarm', colors: ['#FE5D1E', '#F56262'],
    endpoint: fireMsgs, lines: true, decided: true,
    states: { 0: openFire, 1: openFire, 2: openFire, 3: ['已确认', '#FF0000'], 4: ['已忽略', '#0057FF'], 5: ['已复位', '#0057FF'] },
    filter: [['全部', ''], ['待处理', '1'], ['已确认', '3'], ['已忽略', '4'], ['已复位', '5']],
    go: ({ objId, bid }, { orgCode }) => ({ name: 'firedetail', needs: { id: objId, bid }, more: { type: '0', orgCode, from } }),
  },
  5: {
    name: 'noticefault', title: '故障', icon: 'icon-o-guzhang', colors: ['#FFA20A', '#FFB74D'],
    endpoint: faultMsgs, brief: true, lines: true,
    states: { 0: ['待处理', waiting], 1: ['已指派', blue], 2: ['维修中', blue], 3: ['维修中', blue], 4: ['已忽略', blue], 5: ['已复位', blue], 6: ['已维修', done] },
    filter: [['全部', ''], ['待处理', '0'], ['维修中', '3'], ['已指派', '1'], ['已维修', '6'], ['已忽略', '4'], ['已复位', '5']],
    go: ({ objId, bid }, { orgCode, ruleTime }) => (
      { name: 'faultDetail', needs: { bid, faultid: objId }, more: { flowstatus: '0', frommsg: 'msg', orgCode, ruleTime } }
    ),
  },
  6: {
    name: 'noticemanager', title: '监管', icon: 'icon-o-jianguan', colors: ['#1EA2FE', '#00DDAB'], whole: true,
    go: ({ title, bid, createTime }) => ({ name: 'managementdetail', needs: { bid }, more: { buildName: title, createTime, from } }),
  },
  7: {
    name: 'noticewb', title: '维保', icon: 'icon-o-weibao', colors: ['#9575CD', '#A859CF'],
    endpoint: wbMsgList,
    go({ wbstatus, isold, bid, objId }) {
      const needs = { bid, planid: objId }
      if (same(wbstatus, 2)) return { name: 'maintainReport', needs }
      if (!same(wbstatus, 0)) return ''
      return same(isold, 0) ? '请至智能维保模块' : { name: 'maintainLasting', needs }
    },
  },
  8: {
    name: 'noticemonthly', title: '月报', icon: 'icon-yuebao', colors: ['#BA68C8', '#C696DE'], whole: true,
    query: { typeId: '8', orgCode: undefined },
    go: ({ bid, target }) => ({ name: 'monthlydetails', needs: { bid, time: target } }),
  },
  9: {
    name: 'noticeextinguisher', title: '灭火器', icon: 'icon-miehuoqi', colors: ['#F56960', '#F56960'], keeps: true,
    go: ({ bid, objId }) => ({ name: 'extinguisherdetail', needs: { eid: objId, bid }, more: { from, extBid: bid, extEid: objId }, stored: { extBid: bid, extEid: objId } }),
  },
  10: {
    name: 'noticeinspection', title: '巡检', icon: 'icon-o-xunjian', colors: ['#00E2FF', '#33ECE2'], lines: true,
    go: ({ title, bid, pid }) => Number(pid ?? 0) === 0
      ? { name: 'inspectiondetail', needs: { bid }, more: { buildName: title } }
      : { name: 'positiondetail', needs: { bid, pid }, more: { flag: false } },
  },
  11: {
    name: 'noticeelectricalsafety', title: '电气安全', icon: 'icon-o-electricalsafety', colors: ['#FCB242', '#FCB242'], lines: true,
    go({ bid, pid, pointid, devtype }) {
      const [type, genre] = electrical[Number(devtype)] ?? []
      if (!type) return WRONG
      return { name: 'deviceinfo', needs: { bid, pid, pointid }, more: { type, genre }, stored: { buildbid: bid, buildpid: pid, buildpointid: pointid, type, genre } }
    },
  },
  12: {
    name: 'noticecombustiblegas', title: '可燃气体', icon: 'icon-o-keranqiti', colors: ['#FF711D', '#FF711D'],
    listTitle: '可燃气体探测', lines: true,
    go: ({ title, bid }) => ({ name: 'combustiblegasdetail', needs: { bid }, more: { buildingName: title, from } }),
  },
  13: {
    name: 'noticewatersystem', title: '水系统', icon: 'icon-o-watersys', colors: ['#64B5F6', '#64B5F6'], lines: true,
    go: ({ title, bid }) => ({ name: 'watersysterminfo', needs: { bid }, more: { buildName: title, from } }),
  },
  14: {
    name: 'noticeproprietor', title: '业主无忧', icon: 'icon-o-proprietor', colors: ['#A859CF', '#6287FF'], teamless: true, brief: true,
    go: ({ target }) => ({ name: 'messagedetail', needs: { seq: target } }),
  },
  15: {
    name: 'noticelinkage', title: '联动', icon: 'icon-o-linkage', colors: ['#80CBC4', '#2BD5CB'], whole: true,
    go: ({ title, bid, createTime }) => ({ name: 'linkagedetail', needs: { bid }, more: { buildName: title, createTime, from } }),
  },
  19: {
    name: 'noticenine', title: '九小单位', icon: 'icon-notice-jxdw', colors: ['#80CBC4', '#80CBC4'], whole: true,
    go: () => ({ name: 'ninesmallBuilding', query: { code: 'APP_NINESMALL' } }),
  },
  20: {
    name: 'noticedefect', title: '隐患', icon: 'icon-o-defect', colors: ['#FE743E', '#FF8454'],
    endpoint: riskMsgs, query: { flowStatus: 10 }, brief: true, lines: true,
    states: { 0: ['待处理', waiting], 1: ['处理中', blue], 2: ['已处理', done], 3: ['已忽略', blue] },
    go: ({ bid, objId }) => ({ name: 'defectDetail', needs: { bid, riskid: objId } }),
  },
  21: {
    name: 'noticeguardplan', title: '守护计划', icon: 'icon-o-guardplan', colors: ['#FF8454', '#FF8454'], whole: true,
    go: ({ bid }) => ({ name: 'certificationbuilding', needs: { bid } }),
  },
  22: {
    name: 'noticeZnwb', title: '智能维保', icon: 'icon-o-znweibao', colors: ['#2BD5CB', '#2BD5CB'],
    endpoint: imMsgList,
    go: () => ({ name: 'maintenancelist' }),
  },
  23: {
    name: 'noticeqitigangping', title: '气体灭火系统', icon: 'icon-qitigangping', colors: ['#FF543C', '#FF543C'], whole: true,
    go: ({ bid, pid }) => ({ name: 'gasFireCylinder', needs: { bid, id: pid } }),
  },
  24: {
    name: 'noticeweiyi', title: '位移传感器', icon: 'icon-weiyi', colors: ['#FE743E', '#FE743E'], whole: true,
    go: ({ bid, pointid }) => ({ name: 'shiftSensorDetail', needs: { bid, pid: pointid } }),
  },
  25: {
    name: 'noticevideo', title: '视频监控', icon: 'icon-notice-video', colors: ['#4579EE', '#4579EE'],
    endpoint: videos,
    go({ pid, title, bid, vid, path, subTitle }) {
      const camera = { pid, title, bid, id: vid, path, localtion: subTitle }
      return { name: 'intelligenceVideoDetail', query: { data: JSON.stringify(camera, (_, value) => value ?? undefined) } }
    },
  },
}
