import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['validatecode'], load: () => import('./PcValidateCode.vue') })
