import { defineWidget } from '../../../runtime/defineWidget'
import BlockTitle from '../../../shared/BlockTitle.vue'

export default defineWidget({
  types: ['blocktitle'],
  // Grids and tables draw the same title, so its code comes with the form.
  load: () => Promise.resolve({ default: BlockTitle }),
  props: ({ widget }) => ({ widget }),
})
