import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['enterprise'], load: () => import('./EnterpriseSelect.vue') })
