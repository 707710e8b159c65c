import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['image_list'], load: () => import('./ImageList.vue') })
