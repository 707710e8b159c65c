import type { LiveField } from '../../../runtime/liveTypes'
import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({
  types: ['table'],
  load: () => import('./FmFormTable.vue'),
  props: (field) => ({ table: (field as LiveField).table }),
})
