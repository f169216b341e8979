// The fire news with its site, and the site of fire knowledge, which the application shows in frames.
import type { NewsItem } from '../../src/areas/home/api.ts'
import { newsListApp } from '../../src/areas/home/api.ts'
import { answerAnyone, paged } from '../answer.ts'
import { framed, webPage } from '../framed.ts'
import { daysAgo } from '../time.ts'

const texts: [title: string, content: string, publishTime: string][] = [
  ['高层建筑疏散通道检查要点', '楼梯间、前室和走道不得堆放杂物，常闭式防火门应保持关闭，检查时逐层确认闭门器完好。', daysAgo(1, '10:20:00')],
  ['冬季用电高峰，配电间巡查看这五处', '看接线端子有无发热变色，听接触器有无异响，闻有无焦糊味，查堆放杂物，核对漏电保护动作记录。', daysAgo(4, '09:05:00')],
  ['电动自行车为什么不能进楼入户', '锂电池热失控后数十秒内即可产生大量有毒烟气。请在集中充电区充电，并保持充电区与安全出口的距离。', daysAgo(9, '16:40:00')],
]
const news: NewsItem[] = texts.map(([title, content, publishTime], i) => ({
  title, content, publishTime: publishTime.slice(0, 16), pic: [], url: `/discover/article?id=${i + 1}&from=app`,
}))

answerAnyone(newsListApp, query => paged(news, query))

/** The site asks the application for the user and the colour, and leaves sharing and the way back to it. */
const site = `<script type="module">
const news = ${JSON.stringify(news)}
const say = (name, more) => parent.postMessage({ name, ...more }, '*')
const url = new URLSearchParams(location.hash.split('?')[1]).get('url')
const item = news.find(item => item.url === url)
const element = (tag, textContent, onclick) => Object.assign(document.createElement(tag), { textContent, onclick })
const show = (item) => {
  const share = element('button', '分享', () => say('share', { title: item.title, url: location.origin + item.url }))
  document.body.replaceChildren(bar, element('h1', item.title), element('small', item.publishTime), element('p', item.content), share)
}
const bar = element('header')
bar.append(element('button', '返回', () => say('back')), element('b', '消防资讯'))
if (item) show(item)
else document.body.replaceChildren(bar, ...news.map(item => element('h2', item.title, () => show(item))))
addEventListener('message', ({ data }) => {
  if (data.color) bar.style.background = data.color
  if (data.companyCode) document.body.dataset.user = JSON.parse(data.id ?? '{}').user?.userName ?? ''
})
say('init')
say('color')
</script>
<style>
header { display: flex; align-items: center; height: 44px; margin: -16px -16px 16px; border-bottom: 1px solid #e3e7ea }
header b { margin: auto; transform: translateX(-30px) } button { min-width: 60px; height: 44px; color: #2b50e6; font: inherit; background: none; border: 0 } small { color: #546472 }
</style>`
framed.get('/discover/', context => context.html(webPage('消防资讯', '', site)))
framed.get('/discover/article', (context) => {
  const item = news[Number(context.req.query('id')) - 1]
  return item ? context.html(webPage(item.title!, `<h1>${item.title}</h1><p>${item.content}</p>`)) : context.notFound()
})

framed.get('/knowledge/', context => context.html(webPage('消防知识库', `
  <h1>消防知识库</h1>
  <h2>发现火情怎么办</h2><ol><li>大声呼喊，按下手动火灾报警按钮。</li><li>拨打119，说清地址、楼层和燃烧物。</li><li>火小就近取灭火器扑救，火大立即撤离。</li></ol>
  <h2>干粉灭火器怎么用</h2><ol><li>提起灭火器，上下摇动几次。</li><li>拔掉保险销。</li><li>站在上风方向，距火源两三米，对准火焰根部按下压把。</li></ol>
  <h2>浓烟中怎样逃生</h2><ol><li>用湿毛巾捂住口鼻，低姿前进。</li><li>不乘电梯，沿疏散指示走楼梯。</li><li>出不去时关紧门窗，用湿布塞住门缝，到窗边求救。</li></ol>`)))
