import { defineWidget } from '../../../runtime/defineWidget'
import BlockTitle from '../../../shared/BlockTitle.vue'

export default defineWidget({
  types: ['blocktitle'],
  // Grids use the same component, so its code is always loaded together with the form.
  load: () => Promise.resolve({ default: BlockTitle }),
  props: ({ widget }) => ({ widget }),
})
