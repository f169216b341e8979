// What nearly every screen takes from here.
export { useBusy, usePage, type Call, type Page } from './page'
export { useRecord, type PageRecord } from './record'
export { default as Icon } from './Icon.vue'
export { default as Loaded } from './Loaded.vue'
export { default as PageFrame } from './PageFrame.vue'
