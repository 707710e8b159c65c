import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['text'],
  load: () => import('./TextItem.vue'),
  props: ({ widget, value }) => ({ widget, value }),
})
