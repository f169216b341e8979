import { area, screens } from '../../core/table'

const page = screens(() => import('./screens'))

export default [
  area('/gasfire', [
    page('gasFireBuildinglist', { name: null }),
    page('gasFireList/:bid/:buildName?'),
    page('gasFireControlPanle/:bid/:id'),
    page('gasFireCylinder/:bid/:id'),
    page('gasFireRecord/:bid/:id/:type'),
  ]),

  area('/windsystem', [
    page('windsystembuildinglist', { name: null }),
    page('windsystemlist/:bid/:buildName?'),
    page('windhandler/:bid/:pid/:source/:id'),
    page('windPressureDetail/:bid/:pid/:id'),
  ]),
]
