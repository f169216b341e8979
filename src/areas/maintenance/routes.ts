import { area, unbuilt } from '../../core/table'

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
    unbuilt('maintenancelist', '智能维保'),
    unbuilt('startMaintenance/:bid/:from', '智能维保'),
    unbuilt('doMaintenance/:bid/:from', '智能维保'),
    unbuilt('maintenancePlaned/:bid/:from', '智能维保'),
    unbuilt('maintenancePlaning/:bid', '智能维保'),
    unbuilt('maintenanceNoPlan/:bid/:buildingName?', '智能维保生成计划'),
    unbuilt('maintenanceHistory/:bid', '维保记录'),
    unbuilt('maintenanceInfo/:title?/:optionid/:logid', '维保点位'),
    unbuilt('appearanceCheckInfo/:obj', '维保记录详情'),
    unbuilt('maintencePicView/:index', '照片'),
    unbuilt('appearanceCheckInfos/:obj', '维保记录详情'),
    unbuilt('unEqualityPointList/:whereFrom/:bid/:typeId/:typeName?', '不合格点位'),
    unbuilt('pointListDetail/:bid/:pointId', '不合格点位'),
    unbuilt('maintenancePlan/:bid', '智能维保'),
    unbuilt('maintenanceHistoryInfo/:bid/:id', '维保记录详情'),
    unbuilt('maintenanceChooseMan/:bid', '选择维保人员'),
    unbuilt('maintenancePdf', '维保报告'),
  ]),
]
