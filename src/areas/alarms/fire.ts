export { default as firedetail } from './firedetail.vue'
export { default as fireinfo } from './fireinfo.vue'
export { default as firelist } from './firelist.vue'
