import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['custom'],
  load: () => import('./CustomField.vue'),
  // This field is only displayed if the form's definition is trusted. A definition inside a record may have
  // been written by a user, who could otherwise display any component that the page has registered.
  isDrawn: ({ form }) => form.isTrusted,
})
