import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['custom'],
  load: () => import('./CustomField.vue'),
  // This field is only displayed if the form's definition is trusted. A definition that is stored inside a
  // record is not trusted. Otherwise the author of the record could display any component that the page has
  // registered.
  isDrawn: ({ form }) => form.isTrusted,
})
