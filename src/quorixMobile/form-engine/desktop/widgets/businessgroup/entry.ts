import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['businessgroup'],
  load: () => import('./BusinessGroup.vue'),
  loadLogic: () =>
    import('./useGroupChoicesAndFillDefault').then((code) => code.useGroupChoicesAndFillDefault),
})
