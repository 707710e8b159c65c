import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['video'], load: () => import('./VideoWidget.vue') })
