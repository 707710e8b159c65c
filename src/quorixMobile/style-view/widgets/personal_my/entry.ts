import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['personal_my'], load: () => import('./PersonalMy.vue') })
