import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['personal_used'], load: () => import('./PersonalUsed.vue') })
