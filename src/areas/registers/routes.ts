import { area, unbuilt } from '../../core/table'

export default [
  area('/ninesmallunit', [
    unbuilt('ninesmallBuilding', '九小单位'),
    unbuilt('ninesmallAdd', '新增单位'),
    unbuilt('ninesmallDetail', '单位详情'),
    unbuilt('locationPicker', '选取位置'),
  ]),

  area('/firestation', [
    unbuilt('fireStationMap', '微型消防站'),
    unbuilt('fireStationDetail', '消防站详情'),
    unbuilt('fireStationEdit', '新增消防站'),
    unbuilt('fireLocationPicker', '选取位置'),
  ]),

  area('/hydrant', [
    unbuilt('hydrantMap', '室外消火栓'),
    unbuilt('hydrantList', '室外消火栓'),
    unbuilt('hydrantDetail', '详情记录'),
  ]),
]
