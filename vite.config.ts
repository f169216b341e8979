import { cpSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import type { Plugin } from 'vite'
import { defineConfig } from 'vitest/config'
import { icons } from './tools/icons.ts'

/** Pictures keep their names: static/ goes along as it is. */
const pictures: Plugin = {
  name: 'pictures',
  apply: 'build',
  writeBundle: ({ dir = 'dist' }) => cpSync('static', `${dir}/static`, { recursive: true }),
}

export default defineConfig({
  base: './',
  publicDir: false,
  plugins: [vue({ template: { transformAssetUrls: false } }), icons(), pictures],
  define: { global: 'globalThis' }, // the event-bus client's
  resolve: {
    // The control kit's icon font weighs more than all else at the start; its few glyphs are drawn here.
    alias: [{ find: /^.*\/icon\/index\.css$/, replacement: fileURLToPath(new URL('src/shared/glyphs.css', import.meta.url)) }],
  },
  build: {
    target: ['chrome104', 'safari15.5'],
    assetsInlineLimit: 2048,
    rolldownOptions: { output: { advancedChunks: { groups: [{ name: 'edition', test: /edition\/edition/ }] } } },
  },
  test: {
    projects: [
      { extends: true, test: { name: 'unit', include: ['{src,edition,platform,tools}/**/*.test.ts'], environment: 'happy-dom', server: { deps: { inline: ['vant'] } } } },
      { extends: true, test: { name: 'journeys', include: ['test/**/*.test.ts'], environment: 'node', testTimeout: 60_000, hookTimeout: 30_000 } },
    ],
  },
})
