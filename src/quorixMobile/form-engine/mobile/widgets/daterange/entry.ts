import { defineWidget } from '../../../runtime/define-widget'

export default defineWidget({ types: ['daterange'], load: () => import('./DateRangeItem.vue') })
