import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['blank'], load: () => import('./BlankField.vue') })
