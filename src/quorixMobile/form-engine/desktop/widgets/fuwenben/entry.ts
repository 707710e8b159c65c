import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['fuwenben'], load: () => import('./FuwenbenField.vue') })
