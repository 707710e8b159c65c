import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({
  types: ['search_list'],
  fillsHeight: () => true,
  load: () => import('./SearchList.vue'),
})
