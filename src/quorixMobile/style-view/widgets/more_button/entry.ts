import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['more_button'], load: () => import('./MoreButton.vue') })
