import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['input'],
  load: () => import('./InputItem.vue'),
})
