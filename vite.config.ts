import { appendFileSync, cpSync, readFileSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import type { Plugin } from 'vite'
import { defineConfig } from 'vitest/config'
import { icons } from './tools/icons.ts'
import { styles } from './tools/styles.ts'

/** What goes along as it is: pictures, which keep their names, and what the PDF viewer asks for by itself. */
const files: Plugin = {
  name: 'files',
  apply: 'build',
  writeBundle({ dir = 'dist' }) {
    cpSync('static', `${dir}/static`, { recursive: true })
    for (const part of ['cmaps', 'wasm']) cpSync(`node_modules/pdfjs-dist/${part}`, `${dir}/pdf/${part}`, { recursive: true })
    // The build knows the licences of what is imported, but not those of the drawings and of the code reader's worker, nor a notice beside one.
    for (const file of ['@material-symbols/svg-400/LICENSE', 'zxing-wasm/LICENSE', 'echarts/NOTICE']) {
      appendFileSync(`${dir}/licenses.md`, `\n## ${file.slice(0, file.lastIndexOf('/'))}\n\n${readFileSync(`node_modules/${file}`, 'utf8')}\n`)
    }
  },
}

export default defineConfig({
  base: './',
  publicDir: false,
  plugins: [vue({ template: { transformAssetUrls: false }, features: { optionsAPI: false } }), icons(), styles(), files],
  define: { global: 'globalThis' }, // the event-bus client's
  resolve: {
    // The control kit's icon font weighs more than all else at the start; its few glyphs are drawn here.
    alias: [{ find: /^.*\/icon\/index\.css$/, replacement: fileURLToPath(new URL('src/kit/glyphs.css', import.meta.url)) }],
  },
  build: {
    target: ['chrome104', 'safari15.5'],
    assetsInlineLimit: 2048,
    modulePreload: { polyfill: false },
    chunkSizeWarningLimit: 600,
    license: { fileName: 'licenses.md' },
    rolldownOptions: {
      checks: { bundlerTimings: false }, // it complains about a busy machine
      output: {
        codeSplitting: {
          groups: [
            // The start arrives in one piece: the frame, the login, the tabs and the home page. A group takes along what its files import.
            { name: 'core', test: /src\/(main\.ts|areas\/(account\/(default|login)|home\/(tabs|homeMain))\.vue)/ },
            // What many areas share comes in one piece, too, instead of twenty small ones.
            { name: 'common', minShareCount: 4, test: /vant|src\/(kit|shared)/ },
          ],
        },
      },
    },
  },
  test: {
    silent: 'passed-only', // the demo platform says what it sends by SMS
    projects: [
      { extends: true, test: { name: 'unit', include: ['{src,edition,platform,tools}/**/*.test.ts'], environment: 'happy-dom', testTimeout: 20_000, hookTimeout: 20_000, server: { deps: { inline: ['vant'] } } } },
      {
        extends: true,
        test: {
          name: 'journeys', include: ['test/**/*.test.ts'], environment: 'node', testTimeout: process.env.SLOW ? 600_000 : 120_000, retry: 1, hookTimeout: 30_000, expect: { poll: { timeout: 15_000 } },
          sequence: { groupOrder: 1 }, // after the unit tests, which want all cores
          maxWorkers: availableParallelism(), // each has a browser and a platform of its own
        },
      },
    ],
  },
})
