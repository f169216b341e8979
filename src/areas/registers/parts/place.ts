// Where a record of a register lies: its area, street and address, and its position. That one was picked on the map, is the
// record's own, or is looked up when the record is saved.
import { ref } from 'vue'
import type { Id } from '../../../core/request'
import { toastTip } from '../../../core/toast'
import type { Page } from '../../../kit/page'
import { isBlank } from '../../../kit/tools'
import { useArea } from './area'
import { takePick } from './pick'
import { findPlace, positionOf, type Position } from './places'

export interface Placed { province?: Id, city?: Id, county?: Id, district?: Id, address?: string | null, lng?: Id | null, lat?: Id | null }

/** The record's position holds for another address, too, unless it `follows` that. */
export function usePlace(
  page: Pick<Page, 'once' | 'shown' | 'open' | 'onReturn' | 'tipshow'>,
  { picker, record, follows }: { picker: 'locationPicker' | 'fireLocationPicker', record: Placed, follows?: boolean },
) {
  const choice = useArea(page)
  const { area, street, streetName, names, city, chooseArea, chooseStreet } = choice
  const address = ref<string | null>()
  const words = () => JSON.stringify([area.value, street.value, address.value])
  let first = ''
  let stored = positionOf(record)
  function take(record: Placed) {
    address.value = record.address
    const codes = [record.province, record.city, record.county]
    if (!codes.some(isBlank)) choice.set(codes.map(String), isBlank(record.district) ? undefined : String(record.district))
    first = words()
  }
  take(record)
  let picked: Position | undefined
  /** What was looked up, and for which words. */
  let found: { words: string, position: Position } | undefined
  function position() {
    if (picked) return picked
    if (stored && (!follows || words() === first)) return stored
    return found?.words === words() ? found.position : undefined
  }

  /** The services asked here aren't the platform's, but the header's spinner turns for them, too. */
  function waiting<Answer>(answer: Promise<Answer>) {
    page.tipshow.value++
    return answer.finally(() => page.tipshow.value--)
  }
  const find = (text: string) => waiting(findPlace(city.value, text))

  takePick() // it was meant for another form
  page.onReturn(() => {
    const pick = takePick()
    if (!pick) return
    address.value = pick.address
    picked = { lng: pick.lng, lat: pick.lat }
  })

  return {
    /** Takes the place over from the record as it is stored by now, unless another one was chosen here. */
    renew(record: Placed) {
      stored = positionOf(record)
      if (!picked && words() === first) take(record)
    },
    address, streetName, names, chooseArea, chooseStreet,
    async pickPlace() {
      if (!area.value.length) return toastTip('请先选择所在区域')
      await page.open(picker, { lng: 0, lat: 0, ...position(), city: city.value, address: address.value ?? '' })
    },
    /** Whether area, street and address are there; if not, it says what is missing. */
    async complete() {
      if (street.value && !await waiting(choice.ready())) return false
      const missing = !area.value.length ? '请选择所在区域' : !street.value ? '请选择所在街道' : !address.value ? '请填写详细地址' : ''
      if (missing) toastTip(missing)
      return !missing
    },
    /** All that a save sends of it. Without any position it says so, and there is nothing to send. */
    async located() {
      const asked = words()
      if (!position()) {
        const there = await find(address.value!)
        const place = there === undefined ? stored ?? await find(city.value) : there
        if (place === null) return void toastTip('服务连接出错，请稍后再试！')
        if (!place) return void toastTip('未找到该地址，请在地图上选取位置')
        found = { words: asked, position: { lng: place.lng, lat: place.lat } }
      }
      const [province, town, county] = area.value
      return {
        province, city: town, county, district: street.value, address: address.value!,
        wholeAddress: names.value.join('') + streetName.value + address.value, ...position()!,
      }
    },
  }
}
