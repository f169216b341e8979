import { createApp } from 'vue'
import App from './shell/App.vue'
import { addOthers, addRoutes, router } from './core/navigation'
import { routes } from './shell/routes'
import './kit/look.css'
import './kit/base.css'

// Hundreds of addresses would hold up a start, which shows one of two pages: the others come when that one stands.
const starts = ['/default', '/login']
const first = !location.hash || starts.includes(location.hash.slice(1)) ? routes.filter(({ path, redirect }) => starts.includes(String(redirect ?? path))) : routes
addRoutes(first, routes.filter(route => !first.includes(route)))

// Safari never asks again for a script whose preload failed, unless something else has asked for that address since.
addEventListener('vite:preloadError', () => {
  for (const { href } of document.querySelectorAll<HTMLLinkElement>('link[as=script]')) fetch(href, { method: 'HEAD' }).catch(() => {})
})

const app = createApp(App).use(router)
// The first page stands still, later ones slide in. If it doesn't arrive, the root screen says so.
router.isReady().catch(() => {}).then(() => {
  app.mount('#app')
  requestAnimationFrame(() => setTimeout(addOthers))
})
