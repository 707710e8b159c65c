import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['businessgroup'], load: () => import('./BusinessGroupMobile.vue') })
