// The start page and the screens that need no login arrive together.
export { default as start } from './default.vue'
export { default as login } from './login.vue'
