import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['icon'], load: () => import('./IconWidget.vue') })
