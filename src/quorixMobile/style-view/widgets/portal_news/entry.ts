import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['portal_news'], load: () => import('./PortalNews.vue') })
