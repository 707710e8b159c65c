import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['thirdPlugins'], load: () => import('./ThirdPlugin.vue') })
