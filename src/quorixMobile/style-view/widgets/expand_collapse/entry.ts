import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['expand_collapse'], load: () => import('./ExpandCollapse.vue') })
