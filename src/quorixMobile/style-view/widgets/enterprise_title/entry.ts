import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['enterprise_title'], load: () => import('./EnterpriseTitle.vue') })
