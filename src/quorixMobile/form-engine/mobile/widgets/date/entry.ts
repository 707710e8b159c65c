import { defineWidget } from '../../../runtime/define-widget'

export default defineWidget({ types: ['date'], load: () => import('./DateItem.vue') })
