import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({
  types: ['applicationSelect'],
  load: () => import('./ApplicationSelect.vue'),
})
