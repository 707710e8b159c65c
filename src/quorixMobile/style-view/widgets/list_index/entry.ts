import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['list_index'], load: () => import('./ListIndex.vue') })
