import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['vertical_title'], load: () => import('./VerticalTitle.vue') })
