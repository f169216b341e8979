export { default as linkagedetail } from './linkagedetail.vue'
export { default as linkagelist } from './linkagelist.vue'
