import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['time'], load: () => import('./TimeField.vue') })
