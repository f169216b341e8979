// What everybody loads first; the area's other screens come when they are opened.
export { default as homeMain } from './homeMain.vue'
