import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({
  types: ['businessgroup'],
  load: () => import('./BusinessGroup.vue'),
  loadLogic: () => import('./useGroupChoices').then((code) => code.useGroupChoices),
})
