import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['text'],
  load: () => import('../../../shared/blocks/TextBlock.vue'),
  props: ({ widget, value }) => ({ widget, value }),
})
