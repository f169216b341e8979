import { usePagedList } from '../../../kit/list/list'
import type { Page } from '../../../kit/page'
import { alarmRecords } from '../api'

/** What cameras noticed. A tap on a picture leads to it among all the pictures of the list. */
export function useAlarms({ call, open }: Pick<Page, 'call' | 'open'>, query: () => Omit<Parameters<typeof alarmRecords>[0], 'search' | 'page' | 'limit'>) {
  const list = usePagedList(call, { load: page => alarmRecords({ search: '', page, limit: 10, ...query() }) })
  const gotoDetail = (index: number) => open('maintencePicViewVideo', { index, plist: list.rows.value.map(({ picurl }) => ({ path: picurl })) })
  return { list, gotoDetail }
}
