import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({
  types: ['personal_business_center'],
  load: () => import('./PersonalBusinessCenter.vue'),
})
