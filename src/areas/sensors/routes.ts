import { area, unbuilt } from '../../core/table'

export default [
  area('/combustiblegas', [
    unbuilt('combustiblegaslist', '可燃气体探测'),
    unbuilt('combustiblegasdetail/:bid/:buildingName?', '可燃气体探测'),
    unbuilt('combustiblegasdata/:pointid/:unit?', '可燃气体浓度'),
  ]),

  area('/levelgauge', [
    unbuilt('levelgaugelist', '液位仪'),
    unbuilt('levelgaugedetail/:bid/:buildingName?', '液位仪'),
    unbuilt('levelgaugedata/:pointid', '液位记录'),
  ]),

  area('/smokeDetector', [
    unbuilt('smokeDetectorlist', '智能烟感'),
    unbuilt('smokeDetectordetail/:bid', '智能烟感'),
    unbuilt('smokeDetectorinfo/:bid/:pid', '报警记录'),
    unbuilt('smokeInfo/:bid/:pid/:name?', '智能烟感'),
  ]),

  area('/fireProofDoor', [
    unbuilt('fpDoorSearch', '防火门'),
    unbuilt('fpDoorList/:bid/:buildingName?', '防火门'),
    unbuilt('fpDoorHistory/:bid/:pid', '历史记录'),
  ]),

  area('/fireExtinguisher', [
    unbuilt('feSearch', '云端灭火器'),
    unbuilt('feList/:bid/:buildingName?', '云端灭火器'),
    unbuilt('feHistory/:bid/:pid', '状态记录'),
  ]),

  area('/rollingDoor', [
    unbuilt('rollingDoorList', '防火卷帘门'),
    unbuilt('rollingDoorDetail/:bid/:buildName?', '防火卷帘门'),
    unbuilt('rollingDoorHistory/:bid/:pointId', '历史记录'),
  ]),

  area('/shiftSensor', [
    unbuilt('shiftBuildingList', '位移传感器'),
    unbuilt('shiftshiftSensorList/:bid/:buildingName?', '位移传感器', { name: 'shiftSensorList' }),
    unbuilt('shiftSensorDetail/:bid/:pid', '报警记录'),
  ]),
]
