import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['applicationSelect'],
  load: () => import('./ApplicationSelect.vue'),
})
