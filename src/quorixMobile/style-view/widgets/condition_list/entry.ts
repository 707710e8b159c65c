import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({
  types: ['condition_list'],
  fillsHeight: ({ showPagination }) => showPagination !== '2',
  load: () => import('./ConditionList.vue'),
})
