import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['provinceCityArea'], load: () => import('./Provinces.vue') })
