// Draws the application's own pictures. `node tools/art.mjs` renders every art/**/*.svg at twice its size to the PNG of
// the same place below static/: art/img/404.svg becomes static/img/404.png. With words (`node tools/art.mjs 404 images/qev`)
// it renders the drawings whose path contains one of them. Commit both files.
// Drawings that belong together take their shapes from art/parts/: `<use href="../parts/water.svg#tank"/>`.
// A drawing states its size in width and height; what it leaves free stays transparent. Flat shapes in few colours make small files.
// Needs Chromium (/usr/bin/chromium, or CHROME), pngquant, and the font Noto Sans CJK SC for Chinese words.
import { execFileSync } from 'node:child_process'
import { mkdirSync, readdirSync, writeFileSync } from 'node:fs'
import { dirname, join, resolve } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'
import { chromium } from 'playwright-core'

process.chdir(fileURLToPath(new URL('..', import.meta.url)))
const words = process.argv.slice(2)
const drawings = readdirSync('art', { recursive: true })
  .filter(path => path.endsWith('.svg') && !path.startsWith('parts') && (!words.length || words.some(word => path.includes(word))))

const browser = await chromium.launch({ executablePath: process.env.CHROME ?? '/usr/bin/chromium', args: ['--allow-file-access-from-files'] })
const page = await browser.newPage({ deviceScaleFactor: 2 })
for (const path of drawings) {
  await page.goto(pathToFileURL(resolve('art', path)).href)
  const picture = await page.locator('svg').screenshot({ omitBackground: true })
  const small = execFileSync('pngquant', ['--speed', '1', '--strip', '64', '-'], { input: picture })
  const target = join('static', path.replace(/svg$/, 'png'))
  mkdirSync(dirname(target), { recursive: true })
  writeFileSync(target, small)
  console.log(`${target} ${(small.length / 1024).toFixed(1)} kB`)
}
await browser.close()
