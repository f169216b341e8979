import type { Plugin } from 'vite'

/** Each module that uses a control of the kit brings that control's style. */
export const styles = (): Plugin => ({
  name: 'styles',
  transform: {
    filter: { id: /\/src\/.*\.(ts|vue)$/, code: /vant\/es\// },
    handler(code) {
      const names = new Set([...code.matchAll(/from ['"]vant\/es\/([\w-]+)['"]/g)].map(([, name]) => name))
      return { code: `${code}\n${[...names].map(name => `import 'vant/es/${name}/style/index'`).join('\n')}\n`, map: null }
    },
  },
})
