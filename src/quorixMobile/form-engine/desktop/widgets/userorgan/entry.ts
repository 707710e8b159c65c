import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['userorgan'],
  load: () => import('./UserOrganField.vue'),
  loadLogic: () =>
    import('../../../shared/people/useDetailFill').then((code) => code.useAutoFillFromUserOrgan),
})
