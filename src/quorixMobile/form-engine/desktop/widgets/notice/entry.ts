import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({
  types: ['notice'],
  load: () => import('./Notice.vue'),
  props: ({ widget }) => ({ widget }),
})
