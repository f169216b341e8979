export { default as homeMain } from './homeMain.vue'
