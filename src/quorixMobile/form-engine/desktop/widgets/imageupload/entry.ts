import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['imageupload'], load: () => import('./FmImageUpload.vue') })
