import { area, unbuilt } from '../../core/table'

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
    unbuilt('newfeSearch', '灭火器管理'),
    unbuilt('smartFelist/:bid/:buildingName?', '灭火器管理'),
    unbuilt('addFeDev/:bid/:buildingName?/:code', '设备入库'),
    unbuilt('feEdit/:id/:bid', '设备入库'),
    unbuilt('feCheckList/:id', '检查记录'),
    unbuilt('feAddAirList/:id', '充剂记录'),
    unbuilt('feCheck/:id/:checkCycle?', '检查'),
    unbuilt('feCheckDetail/:id', '设备详情'),
    unbuilt('feDetail/:id/:typeCode', '设备详情'),
    unbuilt('feBaseDetail/:id', '设备信息'),
    unbuilt('feCardDetail/:id', '设备详情'),
    unbuilt('feLogList/:id', '日志'),
  ]),
]
