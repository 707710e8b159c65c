import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['validatecode'], load: () => import('./PcValidateCode.vue') })
