import { readdirSync, readFileSync } from 'node:fs'
import { expect, it } from 'vitest'

it('the linter keeps every area apart from the others', () => {
  const { overrides } = JSON.parse(readFileSync('.oxlintrc.json', 'utf8'))
  const { patterns: [{ regex }] } = overrides.find(({ files }: { files: string[] }) => files.includes('src/areas/**')).rules['no-restricted-imports'][1]
  const areas = readdirSync('src/areas', { withFileTypes: true }).filter(entry => entry.isDirectory()).map(({ name }) => name)
  expect(areas.filter(name => !new RegExp(regex).test(`../${name}/api`))).toEqual([])
})
