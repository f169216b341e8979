import { area, screens } from '../../core/table'

const contracts = screens(() => import('./contracts/screens'))
const works = screens(() => import('./works/screens'))
const lending = screens(() => import('./lending/screens'))

export default [
  area('/secondDecoration', [
    contracts('decorationMain'),
    works('noticememberList'),
    works('noticeChooseMem'),
    contracts('decorationBuildingList/:flag'),
    contracts('quoteSettings/:bid/:buildName?'),
    contracts('quoteAdd'),
    contracts('contractPdf/:contractId'),
    contracts('equipmentQuotes/:bid/:buildName?'),
    contracts('improveContract/:bid'),
    works('workContract/:contractId'),
    works('workDebugging/:contractId'),
  ]),

  area('/proprietor', [
    lending('proprietorlist'),
    lending('modifyprorieter/:orderId'),
    lending('proprietordetail/:bid/:orderId'),
    lending('messagedetail/:seq'),
  ]),
]
