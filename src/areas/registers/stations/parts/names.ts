// Codes of a station in words. A code without an entry has none.
import { listOf, type Id, type Request } from '../../../../core/request'
import { same } from '../../../../core/session'
import { offered, pickRecord } from '../../../../kit/ask/picker'
import { useRecord, type Call } from '../../../../kit/page'
import { dictionary, unitList } from '../api'

/** The duties of members, by their codes from 1. */
export const peopleType = ['站长', '副站长', '消防员', '控制室值班员', '驾驶员']
export const dutyOf = (type?: Id) => peopleType[Number.parseInt(String(type), 10) - 1]

function useNames<Entry>(call: Call, load: () => Request<Entry[]>, codeOf: (entry: Entry) => Id, wordOf: (entry: Entry) => string) {
  const entries = useRecord(call, load)
  entries.ask()
  const find = (code?: Id) => listOf(entries.record.value).find(entry => same(codeOf(entry), code))
  return {
    known: () => !!listOf(entries.record.value).length,
    nameOf(code?: Id) {
      const entry = find(code)
      return entry && wordOf(entry)
    },
    /** Lets the user choose another code. A list that hasn't come is asked for once more. */
    async choose(title: string, code: Id | undefined, shown: () => boolean) {
      const chosen = await pickRecord(title, await offered(shown, entries, () => listOf(entries.record.value), '暂无数据'), wordOf, find(code))
      return chosen ? codeOf(chosen) : code
    },
  }
}
/** The buildings that a station can belong to. */
export const useUnits = (call: Call) => useNames(call, () => unitList(), ({ bid }) => bid, ({ bName }) => bName)
/** The kinds of stations, or of their equipment. */
export const useDictionary = (call: Call, typeCode: Parameters<typeof dictionary>[0]['typeCode']) =>
  useNames(call, () => dictionary({ typeCode }), ({ code }) => code, ({ val }) => val)
