import { defineWidget } from '../../../runtime/defineWidget'
import BlockTitle from '../../../shared/BlockTitle.vue'

export default defineWidget({
  types: ['blocktitle'],
  // `BlockTitle` is imported at the top of this file instead of here. Grids also use it, so its code is
  // always loaded with the form.
  load: () => Promise.resolve({ default: BlockTitle }),
  props: ({ widget }) => ({ widget }),
})
