import { openOutside } from '../../../device/browser'
import { platform } from '../../../device/device'
import { confirm } from '../../../core/box'
import { HOME, router } from '../../../core/navigation'
import { config, resourceUnit } from '../../../core/resource'
import { same } from '../../../core/session'
import { toastTip } from '../../../core/toast'
import { moveStatus } from '../api'

const words = '新版本应用已经发布，您所管理建筑的部分数据已迁移到新版本。请点击下方“立即安装”下载使用，以免影响消防安全工作。'
  + '由于迁移的数据量较大，新旧版本需要同时使用一段时间，给您带来不便，敬请谅解。'

/** Tells users on the home page that their data has moved to a new application. */
export async function checkUpdateApp() {
  const appPlatform = platform === 'ios' ? 'ios' : 'android'
  const reply = await resourceUnit(moveStatus({ companyCode: config.companyCode, appPlatform }))
  if (!reply.ok) return toastTip(reply.msg)
  if (!same(reply.data?.moveStatus, true) || router.currentRoute.value.path !== HOME) return
  const install = await confirm(words, { title: '尊敬的用户', confirmButtonText: '立即安装', cancelButtonText: '暂不体验' })
  if (install) openOutside(reply.data?.downloadUrl)
}
