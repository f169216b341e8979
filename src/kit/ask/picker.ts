import { h } from 'vue'
import { ask } from './ask'
import ColumnPicker, { type Choice, type Column } from './ColumnPicker.vue'
import MomentPicker from './MomentPicker.vue'

interface Words { title: string, confirmText?: string }

/**
 * Scroll columns over any screen, with fixed texts between them: `pick('选择年月', { values: years }, '-', { values: months })`.
 * Gives the chosen entry of each column, or nothing when it is closed otherwise.
 */
export function pick<Entry extends Choice>(words: string | Words, ...columns: (string | Column<Entry>)[]) {
  return ask<Entry[]>(answer => h(ColumnPicker, { ...typeof words === 'string' ? { title: words } : words, columns, onAnswer: (chosen?: Choice[]) => answer(chosen as Entry[] | undefined) }))
}

/** A date and a time between two days. Gives the moment chosen, or nothing. */
export const pickMoment = (title: string, value: Date, min: Date, max: Date) =>
  ask<Date>(answer => h(MomentPicker, { title, value, min, max, onAnswer: answer }))
