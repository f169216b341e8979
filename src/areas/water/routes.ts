import { area, unbuilt } from '../../core/table'

export default [
  area('/watersysterm', [
    unbuilt('watersystermlist', '自动喷水灭火', { name: null }),
    unbuilt('watersysterminfo/:bid/:buildName?', '自动喷水灭火'),
    unbuilt('waterhandler/:bid/:type', '历史记录'),
    unbuilt('liquidDetail/:bid/:pid', '液位仪'),
    unbuilt('pressDetail/:bid/:pid', '无线压力传感器'),
    unbuilt('waterlevelgauge/:bid/:pid', '流量传感器'),
    unbuilt('pumpDetail/:bid/:pid', '水泵'),
  ]),

  area('/fireCockSystem', [
    unbuilt('fireCockSystemList', '消火栓系统', { name: null }),
    unbuilt('fireCockSystemInfo/:bid/:buildName?', '消火栓系统'),
    unbuilt('fireCockHandler/:bid/:type', '历史记录'),
    unbuilt('fireCockLiquidDetail/:bid/:pid', '液位仪'),
    unbuilt('fireCockPressDetail/:bid/:pid', '无线压力传感器'),
    unbuilt('fireCockWaterlevelgauge/:bid/:pid', '流量传感器'),
    unbuilt('fireCockPumpDetail/:bid/:pid', '水泵'),
  ]),
]
