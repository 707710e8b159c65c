import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['textarea', 'quickreply'],
  load: () => import('./TextareaItem.vue'),
})
