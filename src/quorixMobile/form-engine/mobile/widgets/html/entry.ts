import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['html'],
  load: () => import('./HtmlItem.vue'),
  props: ({ value }) => ({ value }),
})
