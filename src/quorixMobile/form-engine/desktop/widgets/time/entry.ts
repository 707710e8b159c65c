import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['time'], load: () => import('./TimeField.vue') })
