import type { Id } from '../../../../core/request'

export const nineSmallUnitType = [
  { value: '1', name: '小商店' },
  { value: '2', name: '小学校（含幼儿园、各类社会培训机构）' },
  { value: '3', name: '小医院（含诊所）' },
  { value: '4', name: '小餐馆' },
  { value: '5', name: '小旅馆' },
  { value: '6', name: '小娱乐场所（含小棋牌室、小歌舞厅）' },
  { value: '7', name: '小网吧' },
  { value: '8', name: '小美容店（含洗浴、足浴）' },
  { value: '9', name: '小生产加工作坊' },
]

export const nineSmallTypeFormat = (code?: Id) => nineSmallUnitType.find(({ value }) => value === String(code))?.name
