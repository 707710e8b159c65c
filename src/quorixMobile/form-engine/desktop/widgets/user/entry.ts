import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({
  types: ['user'],
  load: () => import('./UserField.vue'),
  loadLogic: () => import('../../../shared/people/useDetailFill').then((code) => code.useUserFill),
})
