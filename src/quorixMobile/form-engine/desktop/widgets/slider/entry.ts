import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['slider'], load: () => import('./SliderField.vue') })
