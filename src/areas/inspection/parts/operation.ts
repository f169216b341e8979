import { confirm } from '../../../core/box'
import type { Request } from '../../../core/request'
import { choose } from '../../../kit/ask/ask'
import type { Page, PageRecord } from '../../../kit/page'

/** What can be done with a saved record: changed or deleted. */
export function useOperation<Data>(
  { call, once, leave }: Pick<Page, 'call' | 'once' | 'leave'>, { known }: PageRecord<Data>, edit: (record: Data) => Promise<unknown>, remove: () => Request<unknown>,
) {
  return once(known(async (record) => {
    const action = await choose({ name: '编辑', color: 'var(--accent)' }, { name: '删除', color: 'var(--alarm-ink)' })
    if (action === '编辑') await edit(record)
    if (action !== '删除' || !await confirm('是否确认删除?') || !(await call(remove())).ok) return
    await leave()
  }))
}
