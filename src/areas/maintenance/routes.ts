import { area, screens } from '../../core/table'

/** The two kinds of maintenance load apart. */
const classic = screens(() => import('./classic/screens'))
const intelligent = screens(() => import('./intelligent/screens'))

export default [
  area('/maintain', [
    classic('maintainMain'),
    classic('maintainLasting/:bid/:planid'),
    classic('maintainNormal/:bid'),
    classic('maintainEnd/:bid'),
    classic('maintainStart/:bid'),
    classic('maintainChooseSys'),
    classic('maintainChooseMem/:bid'),
    classic('/maintainList/:bid'),
    classic('/maintainReport/:bid/:planid'),
    classic('/maintainEditRate/:bid'),
    classic('/maintainReportDetail/:bid'),
    classic('/maintainPicReview/:index'),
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
