import { defineWidget } from '../../../runtime/defineWidget'
import type { LiveField } from '../../../runtime/liveTypes'

export default defineWidget({
  types: ['innerbusiness'],
  load: () => import('./InnerBusiness.vue'),
  props: (field) => ({ table: (field as LiveField).table }),
})
