import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['custom'],
  load: () => import('./CustomField.vue'),
  // A definition inside a record is not trusted. Otherwise the author of the record could display any
  // component that the page has registered.
  isDrawn: ({ form }) => form.isTrusted,
})
