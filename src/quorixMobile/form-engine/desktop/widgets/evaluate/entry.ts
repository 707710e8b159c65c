import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['evaluate'], load: () => import('./Evaluate.vue') })
