import BlockTitle from '../../../shared/BlockTitle.vue'
import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({
  types: ['blocktitle'],
  // Grids and tables draw the same title, so its code comes with the form.
  load: () => Promise.resolve({ default: BlockTitle }),
  props: ({ widget }) => ({ widget }),
})
