import { area, screens } from '../../core/table'

const page = screens(() => import('./screens'))

export default [
  area('/fault', [
    page('faultMain', { name: null }),
    page('faultRepairList'),
    page('faultRepairDetail/:bid'),
    page('faultList/:bid'),
    page('faultDetail/:bid/:faultid/:flowstatus?'),
    page('faultAssign/:bid'),
    page('faultPicReview/:index'),
    page('faultstatisticstail/:bid', { name: 'faultstatisticsdetail' }),
  ]),

  area('/defect', [
    page('defectBuild'),
    page('defectList/:bid'),
    page('defectDetail/:bid/:riskid'),
    page('reportDefect/:bid'),
    page('chooseBuild'),
    page('chooseMember/:bid'),
    page('defectPicView/:index'),
  ]),
]
