import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['user'],
  load: () => import('./UserField.vue'),
  loadLogic: () => import('../../../shared/people/useDetailFill').then((code) => code.useAutoFillFromUser),
})
