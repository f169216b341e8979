// Quick choices that rise from the foot of any screen.
import { h } from 'vue'
import { ask } from './ask'
import ColumnPicker, { type Column } from './ColumnPicker.vue'

interface Options { title?: string, pickerArr: Column[], confirmText?: string }

function service(arrange: (options: Options) => { title: string, columns: Column[], confirmText?: string }) {
  let close: (() => void) | undefined
  return {
    /** Gives the chosen texts, one for each column; fails with "cancel" when the picker is closed otherwise. */
    async showCustomSelection(options: Options): Promise<string[]> {
      close?.()
      const chosen = await ask<string[]>((show, answer) => {
        close = () => answer()
        return h(ColumnPicker, { show, ...arrange(options), onConfirm: answer, onCancel: close })
      })
      if (!chosen) throw 'cancel'
      return chosen
    },
    close: () => close?.(),
  }
}

/** Columns as given. */
export const bottomChoose = service(({ title = '使用性质', pickerArr, ...words }) => ({ title, columns: pickerArr, ...words }))

/** A year and a month: the first and the last of three columns, with a dash between them. */
export const noDayPicker = service(({ title = '选择年月', pickerArr: [years, , months] }) => ({
  title,
  columns: [
    { values: years?.values, textAlign: 'right' },
    { divider: true, content: '-' },
    { values: months?.values, textAlign: 'left', defaultIndex: 3 },
  ],
}))
