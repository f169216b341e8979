// The pages under a form or a detail hear at once of what was saved or deleted there.
import { news } from '../../../kit/page/news'

export const stationChanges = news()
export const unitChanges = news()
