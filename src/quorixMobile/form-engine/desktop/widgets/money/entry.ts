import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['money'], load: () => import('./MoneyField.vue') })
