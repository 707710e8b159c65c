import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['color'], load: () => import('./ColorField.vue') })
