import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({
  types: ['associationinput'],
  load: () => import('./AssociationInput.vue'),
})
