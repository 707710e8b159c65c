import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['detail_text'], load: () => import('./DetailText.vue') })
