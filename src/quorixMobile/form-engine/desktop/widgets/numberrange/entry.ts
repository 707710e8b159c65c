import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['numberrange'], load: () => import('./NumberRange.vue') })
