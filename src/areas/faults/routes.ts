import { area, screens, unbuilt } from '../../core/table'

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
    unbuilt('defectBuild', '隐患'),
    unbuilt('defectList/:bid', '隐患'),
    unbuilt('defectDetail/:bid/:riskid', '隐患详情'),
    unbuilt('reportDefect/:bid', '上报隐患'),
    unbuilt('chooseBuild', '选择建筑'),
    unbuilt('chooseMember/:bid', '选择成员'),
    unbuilt('defectPicView/:index', '照片'),
  ]),
]
