import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['text'], load: () => import('./TextWidget.vue') })
