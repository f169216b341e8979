import { area, unbuilt } from '../shell/table'

export default [
  area('/fire', [
    unbuilt('firelist', '火警', { name: null }),
    unbuilt('fireinfo/:bid', '火警'),
    unbuilt('firedetail/:id/:bid/:type', '报警详情'),
    unbuilt('firestatisticsdetail/:bid', '火警统计'),
  ]),

  area('/management', [
    unbuilt('managementlist', '监管'),
    unbuilt('managementdetail/:bid/:buildName?', '监管'),
  ]),

  area('/linkage', [
    unbuilt('linkagelist', '联动'),
    unbuilt('linkagedetail/:bid/:buildName?', '联动'),
  ]),
]
