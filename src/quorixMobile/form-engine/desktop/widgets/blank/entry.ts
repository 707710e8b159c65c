import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['blank'], load: () => import('./BlankField.vue') })
