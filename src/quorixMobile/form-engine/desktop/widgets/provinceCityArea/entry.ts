import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['provinceCityArea'], load: () => import('./Provinces.vue') })
