import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['custom_button'], load: () => import('./CustomButton.vue') })
