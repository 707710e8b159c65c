import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['date'], load: () => import('./DateField.vue') })
