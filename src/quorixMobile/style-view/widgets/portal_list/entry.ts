import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['portal_list'], load: () => import('./PortalList.vue') })
