import { area, screens } from '../../core/table'

const page = screens(() => import('./screens'))

export default [
  area('/fire', [
    page('firelist', { name: null }),
    page('fireinfo/:bid'),
    page('firedetail/:id/:bid/:type'),
    page('firestatisticsdetail/:bid'),
  ]),

  area('/management', [
    page('managementlist'),
    page('managementdetail/:bid/:buildName?'),
  ]),

  area('/linkage', [
    page('linkagelist'),
    page('linkagedetail/:bid/:buildName?'),
  ]),
]
