import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['search_list'], load: () => import('./SearchList.vue') })
