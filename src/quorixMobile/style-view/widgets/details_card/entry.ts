import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['details_card'], load: () => import('./DetailsCard.vue') })
