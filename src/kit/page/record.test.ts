import { expect, it } from 'vitest'
import { get, type Reply } from '../../core/request'
import type { Call } from './page'
import { useRecord } from './record'

const endpoint = get<object, string>('/record')
const good = (data?: string): Reply<string> => ({ ok: true, code: 200, msg: '', data })
const bad: Reply<string> = { ok: false, code: 500, msg: '服务繁忙' }

function setUp() {
  const answers: ((reply: Reply<string>) => void)[] = []
  const call = (() => new Promise<Reply<unknown>>(answer => answers.push(answer))) as Call
  const { record, loaded, failed, ask } = useRecord(call, () => endpoint())
  return { answers, ask, now: () => [record.value, loaded.value, failed.value] }
}

it.each([
  ['a failure says why', [bad], [undefined, false, '服务繁忙']],
  ['a good reply takes that away', [bad, good('A')], ['A', true, '']],
  ['a later failure leaves the record', [good('A'), bad], ['A', true, '']],
  ['so does an empty reply', [good('A'), good()], ['A', true, '']],
  ['there may be none', [good()], [undefined, true, '']],
  ['an empty record is none', [good('A'), good({} as string)], ['A', true, '']],
])('%s', async (_, replies, outcome) => {
  const { answers, ask, now } = setUp()
  for (const reply of replies) {
    const asked = ask()
    answers.at(-1)!(reply)
    await asked
  }
  expect(now()).toEqual(outcome)
})

it('shows the answer to its latest question', async () => {
  const { answers, ask, now } = setUp()
  const asked = [ask(), ask()]
  answers[1]!(good('new'))
  answers[0]!(good('old'))
  await Promise.all(asked)
  expect(now()).toEqual(['new', true, ''])
})
