import { area, screens, unbuilt } from '../../core/table'

const ledger = screens(() => import('./ledger/screens'))

export default [
  area('/extinguisher', [
    unbuilt('extinguisherhome', '灭火器'),
    unbuilt('extinguisherlist/:bid', '灭火器'),
    unbuilt('extinguisherdetail/:eid/:bid', '灭火器详情'),
    unbuilt('extinguisheraddinf/:plaincode', '添加灭火器'),
    unbuilt('monthreportdetail/:bid', '月检记录详情'),
    unbuilt('extinguisheradd/:from', '添加灭火器'),
    unbuilt('extinguisherAddDetail/:box', '添加灭火器'),
    unbuilt('extinguisherEdit/:location?', '编辑'),
    unbuilt('MonthlyInspection', '月检'),
    unbuilt('extPicReview/:bid', '照片'),
  ]),

  area('/fireExtinguisher', [
    ledger('newfeSearch'),
    ledger('smartFelist/:bid/:buildingName?'),
    ledger('addFeDev/:bid/:buildingName?/:code'),
    ledger('feEdit/:id/:bid'),
    ledger('feCheckList/:id'),
    ledger('feAddAirList/:id'),
    ledger('feCheck/:id/:checkCycle?'),
    ledger('feCheckDetail/:id'),
    ledger('feDetail/:id/:typeCode'),
    ledger('feBaseDetail/:id'),
    ledger('feCardDetail/:id'),
    ledger('feLogList/:id'),
  ]),
]
