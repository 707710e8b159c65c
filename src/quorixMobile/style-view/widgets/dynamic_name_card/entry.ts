import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['dynamic_name_card'], load: () => import('./NameCard.vue') })
