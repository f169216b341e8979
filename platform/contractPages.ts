// The pages of a contract's document, each a picture. It shows what people typed: as text only, for a picture of this kind
// that is opened by itself runs scripts.
import type { Contract } from './areas/renovationContracts.ts'
import { escaped } from './framed.ts'

const WIDTH = 38
const LINES = 36
/** Lines as long as the page is wide. */
const wrap = (text: string) => text.match(new RegExp(`.{1,${WIDTH}}`, 'gu')) ?? ['']

function page(lines: string[], title = '') {
  const text = lines.map((line, i) => `<text x="56" y="${128 + i * 18}">${escaped(line)}</text>`).join('')
  return `<svg xmlns="http://www.w3.org/2000/svg" width="595" height="842" viewBox="0 0 595 842"><path fill="#fff" d="M0 0h595v842H0z"/>
<g fill="#1f2933" font-family="'PingFang SC','Noto Sans CJK SC',sans-serif" font-size="12">
<text x="297.500" y="80" font-size="20" font-weight="600" text-anchor="middle">${title}</text>${text}</g></svg>`
}

export function contractPages({ contractId, owner, linkman, phone, starttime, endtime, price, discount, items }: Contract, { building, signed }: { building: string, signed: boolean }) {
  const lines = [
    `合同编号：ZX${contractId}`, `甲方：${owner}`, `联系人：${linkman}　电话：${phone}`, `项目地点：${building}`, `工程周期：${starttime}至${endtime}`, '',
    '一、甲方因装修需要，委托乙方在上述建筑内新增、移位或更换下列消防监控设备：', '',
    ...items.map(({ typeName, offerName, num, tprice }, i) => `${i + 1}. ${typeName}　${offerName}　×${num}　￥${tprice}`), '',
    `二、合同原价￥${price}，甲方应付￥${discount}。`,
    '三、乙方在施工前登记每个点位在报警主机上的编号和描述，施工后逐个调试；全部点位调通后，本合同完成。',
    '四、施工期间，甲方应保持其余消防设施正常运行，并在动火作业前通知乙方。',
    '五、甲方签署前，乙方可以作废本合同；签署后，变更须经双方书面同意。', '',
    `甲方（签字）：${signed ? linkman : ''}`, '乙方（盖章）：',
  ].flatMap(wrap)
  return Array.from({ length: Math.ceil(lines.length / LINES) }, (_, i) => page(lines.slice(i * LINES, (i + 1) * LINES), i ? '' : '消防设施装修改造合同'))
}
