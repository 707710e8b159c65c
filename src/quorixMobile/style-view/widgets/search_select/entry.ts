import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['search_select'], load: () => import('./SearchSelect.vue') })
