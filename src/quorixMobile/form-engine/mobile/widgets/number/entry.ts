import { defineWidget } from '../../../runtime/define-widget'

export default defineWidget({ types: ['number'], load: () => import('./NumberItem.vue') })
