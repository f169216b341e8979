import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'
import { table } from '../src/kit/icons/table.ts'

const drawn = new URL('../src/kit/icons/', import.meta.url)
const family = new URL('../node_modules/@material-symbols/svg-400/rounded/', import.meta.url)

/** The inside of a drawing's file; all of them share one canvas. */
function drawing(id: string) {
  const [name, colour] = table[id as keyof typeof table].split(' ')
  const svg = readFileSync(new URL(`${name}.svg`, name!.startsWith('./') ? drawn : family), 'utf8')
  const shapes = svg.slice(svg.indexOf('>') + 1, svg.lastIndexOf('</svg>'))
  return colour ? `<g fill="${colour}">${shapes}</g>` : shapes
}

const named = new RegExp(`(?<=(['"\`]))(${Object.keys(table).join('|')})(?=\\1)`, 'g')

/** Each module brings the drawings of the icons that it names, so that an area's icons arrive with the area. */
export const icons = (): Plugin => ({
  name: 'icons',
  transform: {
    filter: { id: /\/src\/.*\.(ts|vue)$/ },
    handler(code) {
      const ids = new Set(code.match(named))
      if (!ids.size) return
      const drawings = Object.fromEntries([...ids].map(id => [id, drawing(id)]))
      return { code: `${code}\nimport { addIcons } from '/src/kit/icons/sprite.ts'\naddIcons(${JSON.stringify(drawings)})\n`, map: null }
    },
  },
})
