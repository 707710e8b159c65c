import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['textarea'], load: () => import('./TextareaField.vue') })
