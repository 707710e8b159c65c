import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['navigation'], load: () => import('./NavigationBar.vue') })
