import { area, screens, unbuilt } from '../../core/table'

const stations = screens(() => import('./stations/screens'))
const units = screens(() => import('./units/screens'))

export default [
  area('/ninesmallunit', [
    units('ninesmallBuilding'),
    unbuilt('ninesmallAdd', '新增单位'),
    units('ninesmallDetail'),
    unbuilt('locationPicker', '选取位置'),
  ]),

  area('/firestation', [
    unbuilt('fireStationMap', '微型消防站'),
    stations('fireStationDetail'),
    unbuilt('fireStationEdit', '新增消防站'),
    unbuilt('fireLocationPicker', '选取位置'),
  ]),

  area('/hydrant', [
    unbuilt('hydrantMap', '室外消火栓'),
    unbuilt('hydrantList', '室外消火栓'),
    unbuilt('hydrantDetail', '详情记录'),
  ]),
]
