import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['rate'], load: () => import('./RateField.vue') })
