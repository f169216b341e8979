import { createApp, type Component } from 'vue'

/** For tests: a component on the page, until `leave`. */
export function mounted(component: Component, props?: Record<string, unknown>) {
  const box = document.body.appendChild(document.createElement('div'))
  const app = createApp(component, props)
  app.mount(box)
  const leave = () => {
    app.unmount()
    box.remove()
  }
  return { box, leave }
}

/** Until everything that waits for nothing but promises has run. */
export const settled = () => new Promise(resolve => setTimeout(resolve))
