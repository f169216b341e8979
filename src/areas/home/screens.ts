import type { Component } from 'vue'

export default import.meta.glob<Component>(['./*.vue', '!./homeMain.vue', '!./tabs.vue'], { eager: true, import: 'default' })
