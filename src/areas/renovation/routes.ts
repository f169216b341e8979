import { area, screens, unbuilt } from '../../core/table'

const lending = screens(() => import('./lending/screens'))

export default [
  area('/secondDecoration', [
    unbuilt('decorationMain', '二次装修'),
    unbuilt('noticememberList', '飞单预警设置'),
    unbuilt('noticeChooseMem', '添加人员'),
    unbuilt('decorationBuildingList/:flag', '选择建筑'),
    unbuilt('quoteSettings/:bid/:buildName?', '报价设置'),
    unbuilt('quoteAdd', '增加项目报价'),
    unbuilt('contractPdf/:contractId', '合同详情'),
    unbuilt('equipmentQuotes/:bid/:buildName?', '设备报价'),
    unbuilt('improveContract/:bid', '完善合同'),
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
