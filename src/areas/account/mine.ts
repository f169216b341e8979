// The user's own pages in the tab "我的".
export { default as clause } from './clause.vue'
export { default as codeconfirm } from './codeconfirm.vue'
export { default as feedback } from './feedback.vue'
export { default as modifyname } from './modifyname.vue'
export { default as modifypassword } from './modifypassword.vue'
export { default as setting } from './setting.vue'
