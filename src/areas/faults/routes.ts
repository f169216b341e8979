import { area, unbuilt } from '../../core/table'

export default [
  area('/fault', [
    unbuilt('faultMain', '故障', { name: null }),
    unbuilt('faultRepairList', '选择建筑'),
    unbuilt('faultRepairDetail/:bid', '故障报修'),
    unbuilt('faultList/:bid', '故障'),
    unbuilt('faultDetail/:bid/:faultid/:flowstatus?', '故障详情'),
    unbuilt('faultAssign/:bid', '选择成员'),
    unbuilt('faultPicReview/:index', '照片'),
    unbuilt('faultstatisticstail/:bid', '故障统计', { name: 'faultstatisticsdetail' }),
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
