import { area, screens, unbuilt } from '../../core/table'

const contracts = screens(() => import('./contracts/screens'))
const lending = screens(() => import('./lending/screens'))

export default [
  area('/secondDecoration', [
    contracts('decorationMain'),
    unbuilt('noticememberList', '飞单预警设置'),
    unbuilt('noticeChooseMem', '添加人员'),
    contracts('decorationBuildingList/:flag'),
    contracts('quoteSettings/:bid/:buildName?'),
    contracts('quoteAdd'),
    contracts('contractPdf/:contractId'),
    contracts('equipmentQuotes/:bid/:buildName?'),
    contracts('improveContract/:bid'),
    unbuilt('workContract/:contractId', '装修点位信息'),
    unbuilt('workDebugging/:contractId', '设备调试'),
  ]),

  area('/proprietor', [
    lending('proprietorlist'),
    lending('modifyprorieter/:orderId'),
    lending('proprietordetail/:bid/:orderId'),
    lending('messagedetail/:seq'),
  ]),
]
