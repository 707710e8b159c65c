import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['component'],
  load: () => import('./ComponentField.vue'),
  // Its template is code.
  isDrawn: ({ form }) => form.isTrusted,
})
