import { defineWidget } from '../../../runtime/define-widget'

export default defineWidget({ types: ['color'], load: () => import('./ColorItem.vue') })
