import type { LiveField } from '../../../runtime/liveTypes'
import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['table'],
  load: () => import('./FmFormTable.vue'),
  props: (field) => ({ table: (field as LiveField).table }),
})
