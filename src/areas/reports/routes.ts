/*
 * Declares the routes of the building checks and the monthly reports. Each group names its screens
 * through an import function, so this table doesn't load them itself.
 */
import { area, screens } from '../../core/table'

const check = screens(() => import('./check/screens'))
const monthly = screens(() => import('./monthly/screens'))

export default [
  area('/menu/buildings', [
    check('buildListMain'),
    check('buildingcheck/:bid/:buildName?'),
    check('relevantNorms/:bid'),
    check('buildingcheckNotices/:bid', { handed: true }),
  ]),

  area('/monthly', [
    monthly('monthlylist', { name: null }),
    monthly('monthlyinfo/:bid'),
    monthly('monthlydetails/:bid/:time?'),
  ]),
]
