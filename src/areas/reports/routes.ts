import { area, screens, unbuilt } from '../../core/table'

const check = screens(() => import('./check/screens'))

export default [
  area('/menu/buildings', [
    check('buildListMain'),
    check('buildingcheck/:bid/:buildName?'),
    check('relevantNorms/:bid'),
    check('buildingcheckNotices/:bid'),
  ]),

  area('/monthly', [
    unbuilt('monthlylist', '月报', { name: null }),
    unbuilt('monthlyinfo/:bid', '月报'),
    unbuilt('monthlydetails/:bid/:time?', '月报'),
  ]),
]
