import { expect, it } from 'vitest'
import { pdf } from './pdf.ts'

/** The lines as they stand on the pages. */
const linesOf = (texts: string[]) => [...pdf(texts).toString('latin1').matchAll(/<(\w*)> Tj/g)].map(([, hex]) => Buffer.from(hex!, 'hex').swap16().toString('utf16le'))

it.each([
  ['Chinese', '地下二层西北角消防水泵房内靠近3号喷淋泵出水管的墙面上，'.repeat(4), 0],
  ['one endless word', 'A'.repeat(300), 0],
  ['words', `${'检修通道'.repeat(10)}ABC-2026-12-23`, 1],
])('a long line of %s goes on below, with nothing lost and no word torn', (_, text, whole) => {
  const lines = linesOf(['标题', text, '完'])
  expect(lines.length).toBeGreaterThan(3)
  expect(lines.slice(1, -1).join('')).toBe(text)
  for (const line of lines) expect([...line].reduce((wide, letter) => wide + (letter > '~' ? 12 : 6), 0)).toBeLessThanOrEqual(495)
  if (whole) expect(lines.at(-2)).toBe('ABC-2026-12-23')
})
