// New versions: content that comes over the air, or a whole new build from a shop.
import { computed, ref, shallowRef } from 'vue'
import { app } from '../device/app'
import { openOutside } from '../device/browser'
import { platform } from '../device/device'
import { updates, type Progress } from '../device/updates'
import { versionComparison, type NewVersion } from '../core/api'
import { config, resourceUnit } from '../core/resource'
import { same } from '../core/session'
import { toastTip } from '../core/toast'

/** The `updatetype` of new content over the air. */
const CONTENT = 1

/** The version on offer; the dialog shows while there is one. */
export const updatecontent = shallowRef<NewVersion>()
export const forced = computed(() => same(updatecontent.value?.isforce, 1))
/** The dialog shows the progress instead of its buttons. */
export const popupprogress = ref(false)
/** Of the download, with two decimals. */
export const percentage = ref('0.00')

/** An update whose description says "silence" comes without a question. */
export async function silentUpdate() {
  updates?.ready()
  try {
    const update = await updates?.check()
    if (update?.description?.includes('silence')) await updates?.download(progress)
  } catch {
    percentage.value = '0.00'
  }
}

export async function getUpdate() {
  const { shopversion, version, companyCode } = config
  const reply = await resourceUnit(versionComparison({ plateform: platform, version: shopversion, smallversion: version, oemCode: companyCode }))
  if (reply.ok && reply.data && (updates || !same(reply.data.updatetype, CONTENT))) updatecontent.value = reply.data
}

export function later() {
  if (!forced.value && !popupprogress.value) updatecontent.value = undefined
}

export async function checkupdate() {
  const { updatetype, downurl } = updatecontent.value ?? {}
  if (same(updatetype, CONTENT)) return installContent()
  if (!same(updatetype, 2)) return
  if (!await openOutside(downurl)) failed()
  else if (platform === 'android') app.exit()
}

/** Called at each sign of life of a download. */
let moved = () => {}
const progress: Progress = (current, total) => {
  percentage.value = (total ? current / total * 100 : 0).toFixed(2)
  moved()
}

/** Ends with a restart of the application; whatever else happens, the buttons come back. */
async function installContent() {
  if (!updates) return
  popupprogress.value = true
  let timer: ReturnType<typeof setTimeout>
  const stuck = new Promise<never>((_resolve, reject) => {
    moved = () => {
      clearTimeout(timer)
      timer = setTimeout(reject, 30_000)
    }
  })
  moved()
  try {
    const update = await Promise.race([updates.check(), stuck])
    if (!update) updates.restart()
    else if (Number(percentage.value)) toastTip('请稍后重启应用！') // a silent download is under way
    else await Promise.race([updates.install(progress), stuck])
    await stuck
  } catch {
    failed()
  }
}

function failed() {
  moved = () => {}
  popupprogress.value = false
  percentage.value = '0.00'
  toastTip('操作异常，请稍后再试！')
}
