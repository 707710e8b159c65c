import { defineWidget } from '../../../runtime/define-widget'

export default defineWidget({ types: ['slider'], load: () => import('./SliderItem.vue') })
