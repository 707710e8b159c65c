import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['businessgroup'],
  load: () => import('./BusinessGroup.vue'),
  loadLogic: () => import('./useGroupsAndFillDefault').then((code) => code.useGroupsAndFillDefault),
})
