import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['businessgroup'],
  load: () => import('./BusinessGroup.vue'),
  loadLogic: () => import('./useGroupChoices').then((code) => code.useGroupChoices),
})
