// A plain `<style>` reaches every element of the application, from its first use until the next reload.
import { expect, it } from 'vitest'

const files = Object.entries(import.meta.glob<string>('../**/*.vue', { query: '?raw', import: 'default', eager: true }))
const plain = files.filter(([, text]) => text.includes('<style>'))

it('areas, and what they share, have scoped styles alone', () => {
  expect(plain.map(([file]) => file).filter(file => /areas|shared/.test(file))).toEqual([])
})

it('a class with a plain style is given by its own file alone', () => {
  const meetings = plain.flatMap(([file, text]) => [...text.split('<style>')[1]!.matchAll(/^\.([\w-]+) \{/gm)].flatMap(([, name]) =>
    files.filter(([other, its]) => other !== file && new RegExp(`class="([^"]*[^"\\w-])?${name}[^\\w-]`).test(its)).map(([other]) => `.${name}: ${file}, ${other}`)))
  expect(meetings).toEqual([])
})
