import { area, page, screens, unbuilt } from '../../core/table'

const hydrants = screens(() => import('./hydrants/screens'))
const stations = screens(() => import('./stations/screens'))
const units = screens(() => import('./units/screens'))
const placePicker = () => import('./parts/PlacePicker.vue')

export default [
  area('/ninesmallunit', [
    units('ninesmallBuilding'),
    unbuilt('ninesmallAdd', '新增单位'),
    units('ninesmallDetail'),
    page('locationPicker', placePicker),
  ]),

  area('/firestation', [
    unbuilt('fireStationMap', '微型消防站'),
    stations('fireStationDetail'),
    unbuilt('fireStationEdit', '新增消防站'),
    page('fireLocationPicker', placePicker),
  ]),

  area('/hydrant', [
    hydrants('hydrantMap'),
    hydrants('hydrantList'),
    hydrants('hydrantDetail'),
  ]),
]
