export { default as guardPointManager } from './guardPointManager.vue'
