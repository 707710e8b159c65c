import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['numberrange'], load: () => import('./NumberRangeItem.vue') })
