import { area, screens } from '../../core/table'

const page = screens(() => import('./screens'))

// Both systems have the same screens; `parts/systems.ts` tells them apart.
export default [
  area('/watersysterm', [
    page('watersystermlist', { name: null }),
    page('watersysterminfo/:bid/:buildName?'),
    page('waterhandler/:bid/:type'),
    page('liquidDetail/:bid/:pid'),
    page('pressDetail/:bid/:pid'),
    page('waterlevelgauge/:bid/:pid'),
    page('pumpDetail/:bid/:pid'),
  ]),

  area('/fireCockSystem', [
    page('fireCockSystemList', { name: null, screen: 'watersystermlist' }),
    page('fireCockSystemInfo/:bid/:buildName?', { screen: 'watersysterminfo' }),
    page('fireCockHandler/:bid/:type', { screen: 'waterhandler' }),
    page('fireCockLiquidDetail/:bid/:pid', { screen: 'liquidDetail' }),
    page('fireCockPressDetail/:bid/:pid', { screen: 'pressDetail' }),
    page('fireCockWaterlevelgauge/:bid/:pid', { screen: 'waterlevelgauge' }),
    page('fireCockPumpDetail/:bid/:pid', { screen: 'pumpDetail' }),
  ]),
]
