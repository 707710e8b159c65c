import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['number'], load: () => import('./NumberField.vue') })
