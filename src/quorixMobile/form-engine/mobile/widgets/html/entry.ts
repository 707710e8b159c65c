import { defineWidget } from '../../../runtime/define-widget'

export default defineWidget({
  types: ['html'],
  load: () => import('./HtmlItem.vue'),
  props: ({ value }) => ({ value }),
})
