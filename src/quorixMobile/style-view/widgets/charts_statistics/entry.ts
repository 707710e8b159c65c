import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({
  types: ['charts_statistics'],
  load: () => import('./ChartsStatistics.vue'),
})
