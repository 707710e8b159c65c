import { defineWidget } from '../../../runtime/define-widget'

export default defineWidget({
  types: ['text'],
  load: () => import('./TextItem.vue'),
  props: ({ widget, value }) => ({ widget, value }),
})
