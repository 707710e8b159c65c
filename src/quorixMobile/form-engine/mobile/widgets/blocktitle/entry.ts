import { defineWidget } from '../../../runtime/define-widget'

export default defineWidget({
  types: ['blocktitle'],
  load: () => import('../../../shared/BlockTitle.vue'),
  props: ({ widget }) => ({ widget }),
})
