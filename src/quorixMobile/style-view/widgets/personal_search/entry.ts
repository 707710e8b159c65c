import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['personal_search'], load: () => import('./PersonalSearch.vue') })
