import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({
  types: ['organ'],
  load: () => import('./OrganField.vue'),
  loadLogic: () => import('../../../shared/people/useDetailFill').then((code) => code.useOrganFill),
})
