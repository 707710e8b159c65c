import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({
  types: ['component'],
  load: () => import('./ComponentField.vue'),
  // Its template is code.
  isDrawn: ({ form }) => form.isTrusted,
})
