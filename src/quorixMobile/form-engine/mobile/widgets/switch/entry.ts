import { defineWidget } from '../../../runtime/define-widget'

export default defineWidget({ types: ['switch'], load: () => import('./SwitchItem.vue') })
