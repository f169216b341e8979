import { area, unbuilt } from '../../core/table'

export default [
  area('/menu/buildings', [
    unbuilt('buildListMain', '智能体检'),
    unbuilt('buildingcheck/:bid/:buildName?', '智能体检'),
    unbuilt('relevantNorms/:bid', '体检标准'),
    unbuilt('buildingcheckNotices/:bid', '选择成员'),
  ]),

  area('/monthly', [
    unbuilt('monthlylist', '月报', { name: null }),
    unbuilt('monthlyinfo/:bid', '月报'),
    unbuilt('monthlydetails/:bid/:time?', '月报'),
  ]),
]
