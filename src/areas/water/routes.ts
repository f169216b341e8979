import { area, screens, unbuilt } from '../../core/table'

const page = screens(() => import('./screens'))

// Both systems have the same screens; `parts/systems.ts` tells them apart.
export default [
  area('/watersysterm', [
    page('watersystermlist', { name: null }),
    page('watersysterminfo/:bid/:buildName?'),
    page('waterhandler/:bid/:type'),
    unbuilt('liquidDetail/:bid/:pid', '液位仪'),
    unbuilt('pressDetail/:bid/:pid', '无线压力传感器'),
    unbuilt('waterlevelgauge/:bid/:pid', '流量传感器'),
    unbuilt('pumpDetail/:bid/:pid', '水泵'),
  ]),

  area('/fireCockSystem', [
    page('fireCockSystemList', { name: null, screen: 'watersystermlist' }),
    page('fireCockSystemInfo/:bid/:buildName?', { screen: 'watersysterminfo' }),
    page('fireCockHandler/:bid/:type', { screen: 'waterhandler' }),
    unbuilt('fireCockLiquidDetail/:bid/:pid', '液位仪'),
    unbuilt('fireCockPressDetail/:bid/:pid', '无线压力传感器'),
    unbuilt('fireCockWaterlevelgauge/:bid/:pid', '流量传感器'),
    unbuilt('fireCockPumpDetail/:bid/:pid', '水泵'),
  ]),
]
