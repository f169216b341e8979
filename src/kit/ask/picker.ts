import { h, type Ref } from 'vue'
import { toastTip } from '../../core/toast'
import { ask } from './ask'
import ColumnPicker, { type Choice, type Column } from './ColumnPicker.vue'
import DayPicker from './DayPicker.vue'
import MomentPicker from './MomentPicker.vue'

interface Words { title: string, confirmText?: string }

/**
 * Scroll columns over any screen, with fixed texts between them: `pick('选择年月', { values: years }, '-', { values: months })`.
 * Gives the chosen entry of each column, or nothing when it is closed otherwise.
 */
export function pick<Entry extends Choice>(words: string | Words, ...columns: (string | Column<Entry>)[]) {
  return ask<Entry[]>(answer => h(ColumnPicker, { ...typeof words === 'string' ? { title: words } : words, columns, onAnswer: (chosen?: Choice[]) => answer(chosen as Entry[] | undefined) }))
}

/**
 * What can be chosen, for `pickRecord`. What hasn't come is asked for once more. `none` is said where there is nothing to
 * choose, and a page that isn't `shown` any more gets nothing.
 */
export async function offered<Row>(shown: () => boolean, source: { loaded: Ref<boolean>, ask: () => Promise<unknown> }, rows: () => Row[], none = '') {
  if (!source.loaded.value) await source.ask()
  if (!source.loaded.value || !shown()) return []
  if (none && !rows().length) toastTip(none)
  return rows()
}

/** One record of a list, by its name; those without a name can't be chosen. Nothing where there are none. */
export async function pickRecord<Row>(title: string, rows: Row[], name: (row: Row) => string | undefined, present?: Row) {
  const values = rows.flatMap((row) => {
    const text = name(row)
    return text ? [{ text, row }] : []
  })
  const [chosen] = values.length && await pick(title, { values, defaultIndex: Math.max(0, values.findIndex(({ row }) => row === present)) }) || []
  return chosen?.row
}

/** A date and a time between two days. Gives the moment chosen, or nothing. */
export const pickMoment = (title: string, value: Date, min: Date, max: Date) =>
  ask<Date>(answer => h(MomentPicker, { title, value, min, max, onAnswer: answer }))

/** A day, written "YYYY-MM-DD", between two others. Gives the one chosen, or nothing. */
export const pickDay = (title: string, day: string, min: Date, max = new Date()) =>
  ask<string>(answer => h(DayPicker, { title, day, min, max, onAnswer: answer }))
