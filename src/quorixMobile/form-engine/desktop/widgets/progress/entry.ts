import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['progress'], load: () => import('./ProgressPc.vue') })
