import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({ types: ['cascader'], load: () => import('./CascaderField.vue') })
