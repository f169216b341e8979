import { area, screens } from '../../core/table'

const page = screens(() => import('./screens'))

export default [
  area('/electricalsafety', [
    page('electricalsafetylist'),
    page('extinction/:bid/:buildName?'),
    page('deviceinfo/:bid/:pid/:pointid'),
    page('elePicReview/:index'),
  ]),

  area('/electricalbox', [
    page('electricalboxbuildinglist'),
    page('electricalboxdevicelist/:bid/:buildingName?'),
    page('electricalboxlinelist/:bid/:id/:buildingName?'),
    page('electricalboxdetail/:bid/:id/:name?'),
  ]),
]
