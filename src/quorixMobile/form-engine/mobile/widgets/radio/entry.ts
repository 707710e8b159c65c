import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['radio'],
  load: () => import('./RadioItem.vue'),
})
