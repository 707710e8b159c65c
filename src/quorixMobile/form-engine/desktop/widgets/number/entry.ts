import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['number'], load: () => import('./NumberField.vue') })
