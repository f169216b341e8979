import { createApp } from 'vue'
import App from './shell/App.vue'
import { router } from './core/navigation'
import { routes } from './shell/routes'
import './kit/look.css'
import './kit/base.css'

for (const route of routes) router.addRoute(route)
const app = createApp(App).use(router)
// The first page stands still, later ones slide in. If it doesn't arrive, the root screen says so.
router.isReady().catch(() => {}).then(() => app.mount('#app'))
