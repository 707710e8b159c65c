import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['select'], load: () => import('./SelectField.vue') })
