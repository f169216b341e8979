import { defineModule } from './module'

export const { state: mine } = defineModule(() => ({}))
