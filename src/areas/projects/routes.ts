import { area, unbuilt } from '../../core/table'

export default [
  area('/warehousing', [
    unbuilt('sweepCode', '入库'),
  ]),

  area('/outStock', [
    unbuilt('outStockList', '测试并出库'),
    unbuilt('deviceList', '设备测试'),
    unbuilt('deviceTest', '设备测试'),
    unbuilt('deviceTestDetail', '设备测试'),
  ]),

  area('/deviceInstall', [
    unbuilt('deviceProjectSearch', '设备安装'),
    unbuilt('deviceInstallList/:pcid', '设备安装'),
    unbuilt('deviceInstallEdit/:pcid/:type?/:dsid/:typeName?/:stype', '设备安装'),
    unbuilt('devShowpdf', '代表签名'),
    unbuilt('devinsMethod', '安装方法'),
  ]),

  area('/projectTrain', [
    unbuilt('projectTrainSearch', '项目培训'),
    unbuilt('projectTrainList/:projectId/:projectName?/:projectCode?', '项目培训'),
    unbuilt('projectTrainAdd/:projectId/:projectName?/:projectCode?', '新建培训'),
    unbuilt('projectTrainDetail/:projectId/:trainingId/:projectName?', '培训详情'),
    unbuilt('projectCheckInTable/:trainingId', '签到表'),
  ]),
]
