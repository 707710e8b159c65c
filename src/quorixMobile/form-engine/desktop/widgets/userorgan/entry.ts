import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({
  types: ['userorgan'],
  load: () => import('./UserOrganField.vue'),
  loadLogic: () => import('../../../shared/people/useDetailFill').then((code) => code.useUserOrganFill),
})
