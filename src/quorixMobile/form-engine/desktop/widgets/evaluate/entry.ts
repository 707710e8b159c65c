import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['evaluate'], load: () => import('./Evaluate.vue') })
