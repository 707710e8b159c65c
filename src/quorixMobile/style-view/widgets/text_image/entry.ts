import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['text_image'], load: () => import('./TextImage.vue') })
