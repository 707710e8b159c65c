import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['fuwenben'], load: () => import('./FuwenbenField.vue') })
