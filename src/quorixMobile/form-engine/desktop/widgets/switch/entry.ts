import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['switch'], load: () => import('./SwitchField.vue') })
