import { defineWidget } from '../../../runtime/define-widget'

export default defineWidget({ types: ['money'], load: () => import('./MoneyItem.vue') })
