import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['textarea'], load: () => import('./TextareaField.vue') })
