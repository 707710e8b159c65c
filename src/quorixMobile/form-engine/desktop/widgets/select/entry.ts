import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['select'], load: () => import('./SelectField.vue') })
