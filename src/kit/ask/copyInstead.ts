import { clipboard } from '../../device/clipboard'
import { config } from '../../core/resource'
import { toastTip } from '../../core/toast'

/** The maker's own edition hands a link to the share sheet. The others copy it, which this does; true when it's been done. */
export async function copyInstead(url: string) {
  if (config.companyId === 'qev') return false
  toastTip(await clipboard.copy(url) ? '已成功复制链接' : '复制链接失败！')
  return true
}
