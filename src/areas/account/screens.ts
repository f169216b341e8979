import type { Component } from 'vue'

export default import.meta.glob<Component>(['./*.vue', '!./default.vue', '!./login.vue', '!./register*.vue', '!./password*.vue'], { eager: true, import: 'default' })
