import { area, unbuilt } from '../../core/table'

export default [
  area('/gasfire', [
    unbuilt('gasFireBuildinglist', '气体灭火', { name: null }),
    unbuilt('gasFireList/:bid/:buildName?', '气体灭火'),
    unbuilt('gasFireControlPanle/:bid/:id', '控制盘'),
    unbuilt('gasFireCylinder/:bid/:id', '控制柜'),
    unbuilt('gasFireRecord/:bid/:id/:type', '历史记录'),
  ]),

  area('/windsystem', [
    unbuilt('windsystembuildinglist', '机械防排烟系统', { name: null }),
    unbuilt('windsystemlist/:bid/:buildName?', '机械防排烟系统'),
    unbuilt('windhandler/:bid/:pid/:source/:id', '历史记录'),
    unbuilt('windPressureDetail/:bid/:pid/:id', '压差传感器'),
  ]),
]
