export { default as homeMain } from './homeMain.vue'
export { default as homemoudle } from './homemoudle.vue'
export { default as bannardetail } from './bannardetail.vue'
