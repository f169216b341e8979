import { expect, it } from 'vitest'
import { createApp, h, nextTick, type VNode } from 'vue'
import Icon from '../kit/page/Icon.vue'
import { symbols, type IconId } from '../kit/icons/sprite'
import xsvg from '../kit/icons/xsvg.vue'

// Icons that screens draw and the gallery doesn't show.
const others: IconId[] = [
  'icon-baojing', 'icon-changemodel', 'icon-notice-video', 'icon-o-guzhang', 'icon-qitigangping', 'icon-water-change',
  'icon-water-whiteChange', 'icon-weiyi',
]

function show(...nodes: VNode[]) {
  const place = document.body.appendChild(document.createElement('div'))
  createApp({ render: () => nodes }).mount(place)
  return [...place.querySelectorAll('use')].map(use => use.getAttribute('href')!)
}
const missing = (references: string[]) => references.filter(id => !document.querySelector(`symbol${id} path`))

it('a module brings the icons that it names and no others; the gallery brings all', async () => {
  const references = show(h(xsvg), ...others.map(name => h(Icon, { name })))
  expect(Object.keys(symbols)).toEqual(others)
  expect(missing(references)).toEqual([])

  const { default: viewsvg } = await import('./viewsvg.vue')
  const { gallery } = await import('../kit/icons/table')
  const cells = show(h(viewsvg))
  await nextTick()
  expect(cells).toEqual(Object.keys(gallery).map(id => `#${id}`))
  expect(missing(cells)).toEqual([])
})

it('only an icon that is named for a colour has one of its own', async () => {
  await import('../kit/icons/table')
  const coloured = Object.keys(symbols).filter(id => /(fill|stroke)="(?!none)/.test(symbols[id]!))
  expect(coloured).toEqual(Object.keys(symbols).filter(id => /-(white|blue$|red$|yellow$)/.test(id)))
})
