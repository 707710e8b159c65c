import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['switch'], load: () => import('./SwitchField.vue') })
