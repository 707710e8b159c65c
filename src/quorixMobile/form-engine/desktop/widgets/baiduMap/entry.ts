import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['baiduMap'], load: () => import('./BaiduMap.vue') })
