import { defineWidget } from '../../../runtime/defineWidget'
import BlockTitle from '../../../shared/BlockTitle.vue'

export default defineWidget({
  types: ['blocktitle'],
  // This component is not loaded separately. Grids and tables use it too, so its code is part of the form's
  // code.
  load: () => Promise.resolve({ default: BlockTitle }),
  props: ({ widget }) => ({ widget }),
})
