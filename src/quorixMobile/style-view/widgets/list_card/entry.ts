import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['list_card'], load: () => import('./ListCard.vue') })
