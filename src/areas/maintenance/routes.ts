import { area, screens, unbuilt } from '../../core/table'

/** The two kinds of maintenance load apart. */
const intelligent = screens(() => import('./intelligent/screens'))

export default [
  area('/maintain', [
    unbuilt('maintainMain', '维保'),
    unbuilt('maintainLasting/:bid/:planid', '维保'),
    unbuilt('maintainNormal/:bid', '维保'),
    unbuilt('maintainEnd/:bid', '结束维保'),
    unbuilt('maintainStart/:bid', '开始维保'),
    unbuilt('maintainChooseSys', '选择维保系统'),
    unbuilt('maintainChooseMem/:bid', '选择维保人员'),
    unbuilt('/maintainList/:bid', '维保记录'),
    unbuilt('/maintainReport/:bid/:planid', '维保报告'),
    unbuilt('/maintainEditRate/:bid', '维保评价'),
    unbuilt('/maintainReportDetail/:bid', '维保记录详情'),
    unbuilt('/maintainPicReview/:index', '照片'),
  ]),

  area('/maintenance', [
    intelligent('maintenancelist'),
    intelligent('startMaintenance/:bid/:from'),
    intelligent('doMaintenance/:bid/:from'),
    intelligent('maintenancePlaned/:bid/:from'),
    intelligent('maintenancePlaning/:bid'),
    intelligent('maintenanceNoPlan/:bid/:buildingName?'),
    intelligent('maintenanceHistory/:bid'),
    intelligent('maintenanceInfo/:title?/:optionid/:logid'),
    intelligent('appearanceCheckInfo/:obj'),
    intelligent('maintencePicView/:index'),
    intelligent('appearanceCheckInfos/:obj'),
    intelligent('unEqualityPointList/:whereFrom/:bid/:typeId/:typeName?'),
    intelligent('pointListDetail/:bid/:pointId'),
    intelligent('maintenancePlan/:bid'),
    intelligent('maintenanceHistoryInfo/:bid/:id'),
    intelligent('maintenanceChooseMan/:bid'),
    intelligent('maintenancePdf'),
  ]),
]
