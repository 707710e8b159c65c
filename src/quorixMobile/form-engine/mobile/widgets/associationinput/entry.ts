import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['associationinput'],
  load: () => import('./AssociationInputMobile.vue'),
})
