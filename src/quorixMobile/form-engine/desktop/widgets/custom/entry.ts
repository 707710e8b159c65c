import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['custom'],
  load: () => import('./CustomField.vue'),
  // This field is only displayed if the form's definition is trusted. A definition that is stored inside a
  // record is not trusted, because a user may have written it. This user could otherwise display any
  // component that the page has registered.
  isDrawn: ({ form }) => form.isTrusted,
})
