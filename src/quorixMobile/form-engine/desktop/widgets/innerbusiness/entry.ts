import type { LiveField } from '../../../runtime/liveTypes'
import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({
  types: ['innerbusiness'],
  load: () => import('./InnerBusiness.vue'),
  props: (field) => ({ table: (field as LiveField).table }),
})
