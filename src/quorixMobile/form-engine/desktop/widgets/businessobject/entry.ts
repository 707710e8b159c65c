import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['businessobject'], load: () => import('./BusinessObject.vue') })
