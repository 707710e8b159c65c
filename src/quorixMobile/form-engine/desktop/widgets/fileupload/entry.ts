import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['fileupload'], load: () => import('./FmFileUpload.vue') })
