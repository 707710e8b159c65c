import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['html'],
  load: () => import('../../../shared/blocks/HtmlBlock.vue'),
  props: ({ value }) => ({ value }),
})
