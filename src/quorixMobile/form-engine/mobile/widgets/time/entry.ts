import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['time'], load: () => import('./TimeItem.vue') })
