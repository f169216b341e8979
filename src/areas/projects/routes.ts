import { area, screens, unbuilt } from '../../core/table'

const stock = screens(() => import('./stock/screens'))
const install = screens(() => import('./install/screens'))

export default [
  area('/warehousing', [
    stock('sweepCode'),
  ]),

  area('/outStock', [
    stock('outStockList'),
    stock('deviceList'),
    stock('deviceTest'),
    stock('deviceTestDetail'),
  ]),

  area('/deviceInstall', [
    install('deviceProjectSearch'),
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
