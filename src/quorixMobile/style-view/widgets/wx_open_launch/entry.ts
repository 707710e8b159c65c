import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['wx_open_launch'], load: () => import('./OpenAppButton.vue') })
