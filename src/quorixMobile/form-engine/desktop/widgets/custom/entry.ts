import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({
  types: ['custom'],
  load: () => import('./CustomField.vue'),
  // A record's author must not mount whatever the page has registered.
  isDrawn: ({ form }) => form.isTrusted,
})
