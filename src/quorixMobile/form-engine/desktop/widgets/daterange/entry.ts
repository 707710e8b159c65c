import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['daterange'], load: () => import('./DateRange.vue') })
