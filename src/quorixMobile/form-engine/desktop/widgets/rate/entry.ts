import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['rate'], load: () => import('./RateField.vue') })
