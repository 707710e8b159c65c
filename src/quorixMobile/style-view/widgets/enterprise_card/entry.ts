import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['enterprise_card'], load: () => import('./EnterpriseCard.vue') })
