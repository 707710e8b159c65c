import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['radio_button'], load: () => import('./RadioButtons.vue') })
