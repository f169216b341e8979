import { area, screens } from '../../core/table'

const register = screens(() => import('./register/screens'))
const ledger = screens(() => import('./ledger/screens'))

export default [
  area('/extinguisher', [
    register('extinguisherhome'),
    register('extinguisherlist/:bid'),
    register('extinguisherdetail/:eid/:bid'),
    register('extinguisheraddinf/:plaincode'),
    register('monthreportdetail/:bid'),
    register('extinguisheradd/:from'),
    register('extinguisherAddDetail/:box'),
    register('extinguisherEdit/:location?'),
    register('MonthlyInspection'),
    register('extPicReview/:bid?'),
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
