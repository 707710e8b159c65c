import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['color'], load: () => import('./ColorField.vue') })
