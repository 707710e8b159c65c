import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({
  types: ['businessgroup'],
  load: () => import('./GroupField.vue'),
  loadLogic: () => import('./useGroupChoices').then((code) => code.useGroupChoices),
})
