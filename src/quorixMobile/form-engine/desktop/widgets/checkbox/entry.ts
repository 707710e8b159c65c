import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['checkbox'], load: () => import('./CheckboxField.vue') })
