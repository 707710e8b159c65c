import { defineWidget } from '../../../runtime/define-widget'

export default defineWidget({ types: ['rate'], load: () => import('./RateItem.vue') })
