import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['ad_text'], load: () => import('./AdText.vue') })
