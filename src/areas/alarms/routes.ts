import { area, page, unit } from '../../core/table'

const fire = unit(() => import('./fire'))
const statistics = unit(() => import('./firestatistics'))
const management = unit(() => import('./management'))
const linkage = unit(() => import('./linkage'))

export default [
  area('/fire', [
    page('firelist', fire('firelist'), { name: null }),
    page('fireinfo/:bid', fire('fireinfo')),
    page('firedetail/:id/:bid/:type', fire('firedetail')),
    page('firestatisticsdetail/:bid', statistics('firestatisticsdetail')),
  ]),

  area('/management', [
    page('managementlist', management('managementlist')),
    page('managementdetail/:bid/:buildName?', management('managementdetail')),
  ]),

  area('/linkage', [
    page('linkagelist', linkage('linkagelist')),
    page('linkagedetail/:bid/:buildName?', linkage('linkagedetail')),
  ]),
]
