import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['portal_news_list'], load: () => import('./PortalNewsList.vue') })
