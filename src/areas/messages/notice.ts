export { default as MessageList } from './MessageList.vue'
export { default as msgSettings } from './msgSettings.vue'
export { default as noticegroup } from './noticegroup.vue'
export { default as noticegroupClass } from './noticegroupClass.vue'
