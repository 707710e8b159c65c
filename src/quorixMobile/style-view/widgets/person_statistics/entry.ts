import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({
  types: ['person_statistics'],
  load: () => import('./PersonStatistics.vue'),
})
