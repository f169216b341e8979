import { area, screens } from '../../core/table'

const page = screens(() => import('./screens'))

export default [
  area('/inspection', [
    page('inspectionlist'),
    page('inspectiondetail/:bid/:buildName?'),
    page('addDailyinspection/:bid/:tagid?'),
    page('editdailyinspection/:bid/:partDayId'),
    page('showdailyinspection/:bid/:partDayId'),
    page('inspectionPicReview'),
    page('inspectionChooseMem/:bid'),
    page('addmonthlyinspection/:bid'),
    page('editmonthlyinspection/:bid/:monthId'),
    page('showmonthlyinspection/:bid/:monthId'),
    page('positiondetail/:bid/:pid/:flag'),
    page('censusregister/:bid/:buildingName?'),
    page('registerbound/:bid'),
    page('positionlist/:bid'),
    page('settings/:bid'),
    page('nfcread/:bid'),
    page('barcodescanner/:bid'),
    page('bluetooth/:bid'),
  ]),
]
