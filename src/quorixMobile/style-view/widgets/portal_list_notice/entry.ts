import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({
  types: ['portal_list_notice'],
  load: () => import('./PortalListNotice.vue'),
})
