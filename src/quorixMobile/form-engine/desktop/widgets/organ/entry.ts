import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['organ'],
  load: () => import('./OrganField.vue'),
  loadLogic: () => import('../../../shared/people/useDetailFill').then((code) => code.useAutoFillFromOrgan),
})
