import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['userorgan'],
  load: () => import('./UserOrganItem.vue'),
  loadLogic: () =>
    import('../../../shared/people/useDetailFill').then((code) => code.useAutoFillFromUserOrgan),
})
