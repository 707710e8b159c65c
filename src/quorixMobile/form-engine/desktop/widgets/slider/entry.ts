import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['slider'], load: () => import('./SliderField.vue') })
