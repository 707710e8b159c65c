import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['detail_image'], load: () => import('./DetailImage.vue') })
