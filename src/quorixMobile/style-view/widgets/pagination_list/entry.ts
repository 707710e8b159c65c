import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['pagination_list'], load: () => import('./PaginationList.vue') })
