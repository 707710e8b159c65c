import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['numberrange'], load: () => import('./NumberRange.vue') })
