import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['custom'],
  load: () => import('./CustomField.vue'),
  // A record's author must not mount whatever the page has registered.
  isDrawn: ({ form }) => form.isTrusted,
})
