import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['menu'], load: () => import('./MenuWidget.vue') })
