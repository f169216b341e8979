import { area, screens } from '../../core/table'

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
    install('deviceInstallList/:pcid'),
    install('deviceInstallEdit/:pcid/:type?/:dsid/:typeName?/:stype'),
    install('devShowpdf', { handed: true }),
    install('devinsMethod'),
  ]),

  area('/projectTrain', [
    training('projectTrainSearch'),
    training('projectTrainList/:projectId/:projectName?/:projectCode?'),
    training('projectTrainAdd/:projectId/:projectName?/:projectCode?'),
    training('projectTrainDetail/:projectId/:trainingId/:projectName?'),
    training('projectCheckInTable/:trainingId'),
  ]),
]
