import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['rate'], load: () => import('./RateItem.vue') })
