import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['cascader'], load: () => import('./CascaderField.vue') })
