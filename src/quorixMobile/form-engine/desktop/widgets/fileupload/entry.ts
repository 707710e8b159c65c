import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['fileupload'], load: () => import('./FmFileUpload.vue') })
