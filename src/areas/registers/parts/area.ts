// The choice of an area and one of its streets: a filter (`everywhere`) can mean all streets and be taken back, a form's names a place.
import { computed, h, ref } from 'vue'
import { toastTip } from '../../../core/toast'
import { ask } from '../../../kit/ask/ask'
import { pick } from '../../../kit/ask/picker'
import type { Page } from '../../../kit/page'
import AreaPicker from './AreaPicker.vue'
import { streetsOf, type Street } from './places'
import { cityOf, namesOf } from './regions'

const ALL: Street = { value: '', text: '全部' }

interface Options { everywhere?: boolean, changed?: () => unknown }

/** `changed` hears of each street chosen, and of a filter taken back. */
export function useArea({ once, shown, tipshow }: Pick<Page, 'once' | 'shown' | 'tipshow'>, { everywhere = false, changed = () => {} }: Options = {}) {
  /** The codes of province, city and county; empty while none is chosen. */
  const area = ref<string[]>([])
  /** The street's code, '' for all of them. */
  const street = ref<string>()
  const streets = ref<Street[]>()
  let loading: Promise<unknown> | undefined

  /** The streets of the area, asked for again after a failure. Whether they are there. */
  async function ready(): Promise<boolean> {
    const [,, county = ''] = area.value
    if (!county) return false
    if (!streets.value) {
      loading ??= load(county)
      await loading
    }
    return county === area.value[2] ? !!streets.value : ready()
  }
  async function load(county: string) {
    tipshow.value++
    const found = await streetsOf(county, everywhere ? [ALL] : [])
    tipshow.value--
    if (county !== area.value[2]) return
    loading = undefined
    if (!found) return toastTip('服务连接出错，请稍后再试！')
    streets.value = found
    // A stored street that the list lacks is none; without the list it stays.
    if (street.value && !found.some(({ value }) => value === street.value)) street.value = undefined
  }

  /** Another area has other streets. `district` is that of a stored record. */
  function set(codes: string[], district?: string) {
    const moved = codes[2] !== area.value[2]
    area.value = codes
    street.value = district
    if (!moved && streets.value) return
    streets.value = undefined
    loading = undefined
    if (codes.length) void ready()
  }

  const chooseArea = once(async () => {
    const chosen = await ask<string[]>(answer => h(AreaPicker, { county: area.value[2], reset: everywhere, onAnswer: answer }))
    if (!chosen) return
    set(chosen)
    if (!chosen.length) changed()
  })
  const chooseStreet = once(async () => {
    if (!area.value.length) return toastTip(everywhere ? '请先选择省市区' : '请先选择所在区域')
    if (!await ready() || !shown()) return
    const values = streets.value!
    const [chosen] = values.length ? await pick('所在街道', { values, defaultIndex: Math.max(0, values.findIndex(({ value }) => value === street.value)) }) ?? [] : []
    if (!chosen) return
    street.value = chosen.value
    changed()
  })

  const names = computed(() => namesOf(area.value))
  const streetName = computed(() => street.value === undefined ? '' : streets.value?.find(({ value }) => value === street.value)?.text ?? '')
  return {
    area, street, streetName, set, ready, chooseArea, chooseStreet,
    names,
    /** Where an address of the area is looked for. */
    city: computed(() => cityOf(area.value)),
    /** What `FilterRow` shows and does. */
    filter: computed(() => ({
      labels: [area.value.length ? names.value.join('-') : '请选择', streetName.value || '请选择'],
      onChoose: (index: number) => index ? chooseStreet() : chooseArea(),
    })),
    /** What a filter asks for. */
    query: computed(() => {
      const [province = '', city = '', county = ''] = area.value
      return { province, city, county, ...street.value && { district: street.value } }
    }),
  }
}
