import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['checkbox'],
  load: () => import('./CheckboxItem.vue'),
})
