import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['quickreply'], load: () => import('./QuickReplyField.vue') })
