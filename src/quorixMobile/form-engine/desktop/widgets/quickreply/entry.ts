import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['quickreply'], load: () => import('./QuickReplyField.vue') })
