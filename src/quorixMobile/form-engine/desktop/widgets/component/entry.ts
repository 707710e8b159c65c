import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['component'],
  load: () => import('./ComponentField.vue'),
  // The template contains code, which only runs if the form's definition is trusted.
  isDrawn: ({ form }) => form.isTrusted,
})
