import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['money'], load: () => import('./MoneyField.vue') })
