import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['dynamic_child_card'], load: () => import('./ChildCards.vue') })
