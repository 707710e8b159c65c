import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['imageupload'], load: () => import('./FmImageUpload.vue') })
