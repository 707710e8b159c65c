import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['enterprise'], load: () => import('./EnterpriseSelect.vue') })
