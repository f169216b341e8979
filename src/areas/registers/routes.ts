import { area, page, screens } from '../../core/table'

const hydrants = screens(() => import('./hydrants/screens'))
const stations = screens(() => import('./stations/screens'))
const units = screens(() => import('./units/screens'))
const placePicker = () => import('./parts/PlacePicker.vue')

export default [
  area('/ninesmallunit', [
    units('ninesmallBuilding'),
    units('ninesmallAdd'),
    units('ninesmallDetail'),
    page('locationPicker', placePicker),
  ]),

  area('/firestation', [
    stations('fireStationMap'),
    stations('fireStationDetail'),
    stations('fireStationEdit'),
    page('fireLocationPicker', placePicker),
  ]),

  area('/hydrant', [
    hydrants('hydrantMap'),
    hydrants('hydrantList'),
    hydrants('hydrantDetail'),
  ]),
]
