import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['businessobject'], load: () => import('./BusinessObject.vue') })
