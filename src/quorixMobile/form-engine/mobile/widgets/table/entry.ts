import { defineWidget } from '../../../runtime/defineWidget'
import type { LiveField } from '../../../runtime/liveTypes'

export default defineWidget({
  types: ['table', 'innerbusiness'],
  load: () => import('./FormTableMobile.vue'),
  props: (field) => ({ table: (field as LiveField).table }),
})
