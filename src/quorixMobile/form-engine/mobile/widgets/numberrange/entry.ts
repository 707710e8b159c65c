import { defineWidget } from '../../../runtime/define-widget'

export default defineWidget({ types: ['numberrange'], load: () => import('./NumberRangeItem.vue') })
