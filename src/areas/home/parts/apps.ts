// The apps that this client can show and open. The server names an app by its code alone.

import type { RouteName } from '../../../core/navigation'

export interface App {
  appCode: string
  appName: string
  /** Its first screen: mostly the list of its buildings. */
  path: `/${string}`
  /** Row and column of its cell in the picture of all app icons, from 1. */
  positionIcon: [number, number]
  /** The screen of a single building. An app without it opens its first screen at once. */
  one?: RouteName
}

const app = (appCode: string, appName: string, positionIcon: App['positionIcon'], path: App['path'], one?: RouteName): App =>
  ({ appCode, appName, positionIcon, path, one })

/** The categories, each with its apps. */
export const moduleTab = [
  {
    name: '事件中心',
    apps: [
      app('APP_FIRE', '火警', [1, 1], '/fire/firelist', 'fireinfo'),
      app('APP_FAULT', '故障', [1, 2], '/fault/faultMain', 'faultList'),
      app('APP_RISK', '隐患', [1, 3], '/defect/defectBuild', 'defectList'),
      app('APP_LD', '联动', [1, 4], '/linkage/linkagelist', 'linkagedetail'),
      app('APP_JK', '监管', [2, 1], '/management/managementlist', 'managementdetail'),
    ],
  },
  {
    name: '消防设施',
    apps: [
      app('APP_WATER', '自动喷水灭火', [2, 2], '/watersysterm/watersystermlist', 'watersysterminfo'),
      app('APP_COCK_INSIDE', '消火栓系统', [8, 2], '/fireCockSystem/fireCockSystemList', 'fireCockSystemInfo'),
      app('APP_DRAUGHT', '机械防排烟', [3, 2], '/windsystem/windsystembuildinglist', 'windsystemlist'),
      app('APP_ELE_SAFETY', '电气火灾监控', [2, 3], '/electricalsafety/electricalsafetylist', 'extinction'),
      app('APP_COMBUSTGAS', '可燃气体探测', [2, 4], '/combustiblegas/combustiblegaslist', 'combustiblegasdetail'),
      app('APP_VIDEO', '视频监控', [3, 1], '/video/videobuildinglist', 'videolist'),
      app('APP_SMOKE', '智能烟感', [3, 4], '/smokeDetector/smokeDetectorlist', 'smokeDetectordetail'),
      app('APP_FIREDOOR', '防火门', [4, 1], '/fireProofDoor/fpDoorSearch', 'fpDoorList'),
      app('APP_FIRECOCK', '室外消火栓', [7, 2], '/hydrant/hydrantMap'),
      app('APP_ROLLINGDOOR', '防火卷帘门', [3, 3], '/rollingDoor/rollingDoorList'),
      app('APPEXTINGUISHER', '灭火器', [7, 4], '/fireExtinguisher/feSearch', 'feList'),
      app('APP_ANNIHILATOR', '灭火器管理', [8, 3], '/fireExtinguisher/newfeSearch', 'smartFelist'),
      app('APP_ELEBOX', '智慧电箱', [8, 4], '/electricalbox/electricalboxbuildinglist', 'electricalboxdevicelist'),
      app('APP_SHIFT', '位移传感器', [9, 1], '/shiftSensor/shiftBuildingList', 'shiftSensorList'),
      app('APP_GASFIRE', '气体灭火', [9, 2], '/gasfire/gasFireBuildinglist', 'gasFireList'),
      app('APP_VIDEO_MONITOR', '智能监控', [9, 3], '/intelligenceVideo/intelligenceVideoBuildList', 'intelligenceVideoChild'),
    ],
  },
  {
    name: '安全管理',
    apps: [
      app('APP_INSPECTION', '消防巡检', [4, 2], '/inspection/inspectionlist', 'inspectiondetail'),
      app('APP_NINESMALL', '九小单位', [4, 4], '/ninesmallunit/ninesmallBuilding', 'ninesmallBuilding'),
      app('APP_FIRESTATION', '微型消防站', [4, 3], '/firestation/fireStationMap'),
    ],
  },
  {
    name: '维保管理',
    apps: [
      app('APP_WB', '维保', [5, 1], '/maintain/maintainMain'),
      app('APP_THALPOSIS', '业主无忧', [5, 2], '/proprietor/proprietorlist'),
      app('APP_CONTACT', '二次装修', [5, 3], '/secondDecoration/decorationMain'),
      app('APP_IM', '智能维保', [8, 1], '/maintenance/maintenancelist', 'maintenancelist'),
    ],
  },
  {
    name: '工作中心',
    apps: [
      app('APP_INSTOCK', '入库', [5, 4], '/warehousing/sweepCode'),
      app('APP_OUTSTOCK', '出库', [6, 1], '/outStock/outStockList'),
      app('DEVICE_INSTALL', '设备安装', [6, 2], '/deviceInstall/deviceProjectSearch'),
      app('APP_TRAINING', '项目培训', [6, 3], '/projectTrain/projectTrainSearch'),
      app('APP_VOICE', 'Data Voice', [7, 3], '/speechRecognition/speechDetail'),
    ],
  },
  {
    name: '数据分析',
    apps: [
      app('APP_MONTH', '月报', [6, 4], '/monthly/monthlylist', 'monthlyinfo'),
    ],
  },
  {
    name: '学习园地',
    apps: [
      app('KNOWLEDGE_BASE', '知识库', [7, 1], '/knowledgebase/knowledgebasebox'),
    ],
  },
]

const byCode = new Map(moduleTab.flatMap(({ apps }) => apps).map(app => [app.appCode, app]))

/** The apps of a server's list, in its order; codes that no app here has are left out. */
export const knownApps = (list: { appCode: string }[]) => list.flatMap(({ appCode }) => byCode.get(appCode) ?? [])
