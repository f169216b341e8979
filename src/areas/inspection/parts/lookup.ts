// What a tag read at a patrol point leads to.
import { alert, confirm } from '../../../core/box'
import type { Id } from '../../../core/request'
import { same } from '../../../core/session'
import { isBlank } from '../../../kit/tools'
import type { Page } from '../../../kit/page'
import { pointDetail } from '../api'

/** The key of the point whose tag carries this text, if it is a point's. */
function pointOf(text?: string) {
  try {
    const { id } = JSON.parse(text ?? '') ?? {}
    return id && ['string', 'number'].includes(typeof id) ? id as Id : undefined
  } catch {
    return undefined
  }
}

/** Looks up the point of a tag and leads on. False when the tag was no good. */
export function useLookup({ call, open, back, shown }: Pick<Page, 'call' | 'open' | 'back' | 'shown'>, bid: Id) {
  const tell = async (words: string) => {
    if (shown()) await alert(words)
    return false
  }
  async function leave(words: string) {
    await tell(words)
    await back()
    return true
  }

  return async function getpositionInfo(text?: string) {
    const id = pointOf(text)
    if (!id) return tell('非巡检点位！')
    const reply = await call(pointDetail({ bid, pid: id }), { quiet: true })
    if (!reply.ok) return reply.msg ? tell(reply.msg) : true
    const point = reply.data
    if (!point || !Object.keys(point).length || !shown()) return true
    if (same(point.bid, 0)) {
      if (await confirm('发现新的巡检点位，是否新增点位？')) await open('positiondetail', { bid, pid: id, flag: true, point })
      return true
    }
    if (same(point.optiondicid, -1)) {
      if (await confirm('需要完善该巡检点位相关信息，才能够继续使用哦', { title: '巡检功能已升级', confirmButtonText: '完善点位信息', showCancelButton: false })) {
        await open('positiondetail', { bid: point.bid, pid: point.pid, flag: false, completePoint: true })
      }
      return true
    }
    if (isBlank(point.partDayId)) return leave('任务未生成，无法进行巡检')
    if (!['0', '2'].includes(String(point.partDaystatus))) return leave('服务器异常')
    await open('addDailyinspection', { bid, tagid: point.tagid, partDayId: point.partDayId, partDaystatus: point.partDaystatus, point })
    return true
  }
}
