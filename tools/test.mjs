// `npm test`: types, lint, the built application, then unit tests and journeys in a real browser.
import { spawn, spawnSync } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { install, root } from './install.mjs'

install()
const CHROME = browser()

const step = (name, file, ...args) => new Promise((resolve) => {
  const child = spawn(process.execPath, [file, ...args], { cwd: root })
  let output = ''
  for (const stream of [child.stdout, child.stderr]) stream.on('data', text => output += text)
  child.on('close', (status) => {
    console.log(`${status ? '✗' : '✓'} ${name}`)
    if (status) console.log(output)
    resolve(!status)
  })
})
const sound = await Promise.all([
  step('types', 'node_modules/vue-tsc/bin/vue-tsc.js', '--noEmit'),
  step('lint', 'node_modules/oxlint/bin/oxlint', '--deny-warnings'),
  step('build', 'node_modules/vite/bin/vite.js', 'build', '--logLevel', 'warn'),
])
if (sound.includes(false)) process.exit(1)

const folder = mkdtempSync(join(tmpdir(), 'tests-'))
const report = join(folder, 'report.json')
const run = ['node_modules/vitest/vitest.mjs', 'run', '--reporter=default', '--reporter=json', `--outputFile=${report}`, ...process.argv.slice(2)]
const { status } = spawnSync(process.execPath, run, { cwd: root, stdio: 'inherit', env: { ...process.env, CHROME } })
const { numPassedTests = 0, numFailedTests = 0 } = JSON.parse(readFileSync(report, 'utf8'))
rmSync(folder, { recursive: true })
console.log(`${numPassedTests} passed, ${numFailedTests} failed`)
process.exit(status ?? 1)

function find() {
  const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
  return process.env.CHROME ?? names.map(name => spawnSync('sh', ['-c', `command -v ${name}`], { encoding: 'utf8' }).stdout?.trim()).find(Boolean)
}

/** The browser that is there. Where it may be installed, Debian's headless one: a whole one takes twice the processor time. */
function browser() {
  const there = find()
  if ((!there || there === '/usr/bin/chromium') && !process.env.CHROME && process.getuid?.() === 0 && spawnSync('sh', ['-c', 'command -v apt-get']).status === 0) {
    console.log('Installing a headless browser …')
    const whole = there ? '' : '|| apt-get install -y -qq chromium'
    spawnSync('sh', ['-c', `apt-get update -qq && { apt-get install -y -qq chromium-headless-shell ${whole}; } >/dev/null`], { stdio: ['ignore', 'ignore', 'inherit'] })
  }
  const found = find()
  if (found) return found
  console.error('The browser tests need Chromium or Chrome: install it, or name it in CHROME.')
  process.exit(1)
}
