import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({
  types: ['number_statistics'],
  load: () => import('./NumberStatistics.vue'),
})
