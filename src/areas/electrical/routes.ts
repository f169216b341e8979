import { area, unbuilt } from '../../core/table'

export default [
  area('/electricalsafety', [
    unbuilt('electricalsafetylist', '电气火灾监控'),
    unbuilt('extinction/:bid/:buildName?', '电气火灾监控'),
    unbuilt('deviceinfo/:bid/:pid/:pointid', '设备信息'),
    unbuilt('elePicReview/:index', '照片'),
  ]),

  area('/electricalbox', [
    unbuilt('electricalboxbuildinglist', '智慧电箱'),
    unbuilt('electricalboxdevicelist/:bid/:buildingName?', '智慧电箱'),
    unbuilt('electricalboxlinelist/:bid/:id/:buildingName?', '智慧电箱'),
    unbuilt('electricalboxdetail/:bid/:id/:name?', '智慧电箱'),
  ]),
]
