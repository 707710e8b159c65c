import { defineWidget } from '../../../runtime/defineWidget'
import BlockTitle from '../../../shared/BlockTitle.vue'

export default defineWidget({
  types: ['blocktitle'],
  // Grids use this component, too. So its code is always loaded with the form, and there is nothing left to
  // load here.
  load: () => Promise.resolve({ default: BlockTitle }),
  props: ({ widget }) => ({ widget }),
})
