// The screens that need no login arrive together; a logged-in user passes the start page without them.
export { default as login } from './login.vue'
export { default as passwordForget } from './passwordForget.vue'
export { default as passwordModify } from './passwordModify.vue'
export { default as register } from './register.vue'
export { default as registerCompleted } from './registerCompleted.vue'
