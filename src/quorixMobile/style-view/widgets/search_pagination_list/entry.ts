import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({
  types: ['search_pagination_list'],
  fillsHeight: ({ showPagination }) => showPagination === '1',
  load: () => import('./SearchPaginationList.vue'),
})
