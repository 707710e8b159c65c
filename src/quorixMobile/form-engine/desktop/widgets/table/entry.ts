import { defineWidget } from '../../../runtime/defineWidget'
import type { LiveField } from '../../../runtime/liveTypes'

export default defineWidget({
  types: ['table'],
  load: () => import('./FmFormTable.vue'),
  props: (field) => ({ table: (field as LiveField).table }),
})
