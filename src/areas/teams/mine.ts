// The user's teams and what their administrators do.
export { default as myproject } from './myproject.vue'
export { default as editbuilding } from './editbuilding.vue'
export { default as addperbuilding } from './addperbuilding.vue'
export { default as perinfo } from './perinfo.vue'
export { default as handoverlist } from './handoverlist.vue'
export { default as teammanagelist } from './teammanagelist.vue'
export { default as teammanageinfo } from './teammanageinfo.vue'
export { default as teamper } from './teamper.vue'
