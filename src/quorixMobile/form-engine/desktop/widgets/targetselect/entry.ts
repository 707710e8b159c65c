import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['targetselect'], load: () => import('./TargetSelect.vue') })
