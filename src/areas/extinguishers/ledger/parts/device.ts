// An extinguisher that a page is about, and what can be done with it.
import { confirm } from '../../../../core/box'
import type { Id } from '../../../../core/request'
import { toastTip } from '../../../../core/toast'
import { pickDay } from '../../../../kit/ask/picker'
import { dayText } from '../../../../kit/list/dateRange'
import type { Page, PageRecord } from '../../../../kit/page'
import { service, type Extinguisher } from '../api'

/** Extinguishers may be old. */
export const EARLIEST = new Date(1980, 0, 1)

/** Scrapping, checking and refilling. Before the device is known each of them asks for it instead. */
export function useService({ call, once, open, leave, shown }: Pick<Page, 'call' | 'once' | 'open' | 'leave' | 'shown'>, id: Id, device: PageRecord<Extinguisher>) {
  async function send(action: Parameters<typeof service>[0]) {
    const reply = await call(service(action))
    if (!reply.ok) return false
    toastTip(reply.msg)
    await leave()
    return true
  }
  const known = (act: (device: Extinguisher) => Promise<unknown>) => once(device.known(act))

  let day = dayText(new Date())
  return {
    send,
    scrap: known(async () => {
      if (await confirm('您确认要对该设备做报废处理吗？该操作不可逆，若要查看报废设备请使用Web端管理平台', { confirmButtonText: '确定' })) await send({ type: 0, deviceId: id, lastFillingTime: '' })
    }),
    check: known(({ bid, checkCycle }) => open('feCheck', { id, checkCycle, bid })),
    refill: known(async () => {
      toastTip('选择充剂时间')
      await new Promise(read => setTimeout(read, 1000))
      const chosen = shown() && await pickDay('充剂时间', day, EARLIEST)
      if (!chosen) return
      day = chosen
      if (await confirm('请确认该设备已进行充剂操作，点击【确定】平台将刷新设备状态', { confirmButtonText: '确定' })) await send({ type: 1, deviceId: id, lastFillingTime: day })
    }),
  }
}
