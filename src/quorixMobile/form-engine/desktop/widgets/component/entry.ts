import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['component'],
  load: () => import('./ComponentField.vue'),
  // The field is only displayed if the form's definition is trusted, because its template contains code.
  isDrawn: ({ form }) => form.isTrusted,
})
