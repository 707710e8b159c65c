import type { LiveField } from '../../../runtime/liveTypes'
import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['innerbusiness'],
  load: () => import('./InnerBusiness.vue'),
  props: (field) => ({ table: (field as LiveField).table }),
})
