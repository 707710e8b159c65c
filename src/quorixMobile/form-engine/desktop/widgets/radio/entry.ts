import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['radio'], load: () => import('./RadioField.vue') })
