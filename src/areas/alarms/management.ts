export { default as managementdetail } from './managementdetail.vue'
export { default as managementlist } from './managementlist.vue'
