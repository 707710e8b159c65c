import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['search_input'], load: () => import('./SearchInput.vue') })
