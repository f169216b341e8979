import { area, unbuilt } from '../../core/table'

export default [
  area('/inspection', [
    unbuilt('inspectionlist', '消防巡检'),
    unbuilt('inspectiondetail/:bid/:buildName?', '消防巡检'),
    unbuilt('addDailyinspection/:bid/:tagid', '日常巡检'),
    unbuilt('editdailyinspection/:bid/:partDayId', '日常巡检'),
    unbuilt('showdailyinspection/:bid/:partDayId', '日常巡检'),
    unbuilt('inspectionPicReview', '照片'),
    unbuilt('inspectionChooseMem/:bid', '选择成员'),
    unbuilt('addmonthlyinspection/:bid', '每月防火检查'),
    unbuilt('editmonthlyinspection/:bid/:monthId', '每月防火检查'),
    unbuilt('showmonthlyinspection/:bid/:monthId', '巡检详情'),
    unbuilt('positiondetail/:bid/:pid/:flag', '巡检点位'),
    unbuilt('censusregister/:bid/:buildingName?', '户籍化账号'),
    unbuilt('registerbound/:bid', '绑定户籍化账号'),
    unbuilt('positionlist/:bid', '巡查部位'),
    unbuilt('settings/:bid', '设置'),
    unbuilt('nfcread/:bid', 'NFC'),
    unbuilt('barcodescanner/:bid', '扫码'),
    unbuilt('bluetooth/:bid', '蓝牙'),
  ]),
]
