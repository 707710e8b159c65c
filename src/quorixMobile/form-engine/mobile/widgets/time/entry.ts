import { defineWidget } from '../../../runtime/define-widget'

export default defineWidget({ types: ['time'], load: () => import('./TimeItem.vue') })
