import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['user'],
  load: () => import('./UserItem.vue'),
  loadLogic: () => import('../../../shared/people/useDetailFill').then((code) => code.useAutoFillFromUser),
})
