import { area, screens, unbuilt } from '../../core/table'

const stock = screens(() => import('./stock/screens'))
const install = screens(() => import('./install/screens'))
const training = screens(() => import('./training/screens'))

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
    training('projectTrainSearch'),
    training('projectTrainList/:projectId/:projectName?/:projectCode?'),
    training('projectTrainAdd/:projectId/:projectName?/:projectCode?'),
    training('projectTrainDetail/:projectId/:trainingId/:projectName?'),
    training('projectCheckInTable/:trainingId'),
  ]),
]
