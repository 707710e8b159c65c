import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['daterange'], load: () => import('./DateRange.vue') })
