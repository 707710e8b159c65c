import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({
  types: ['board'],
  load: () => import('./Board.vue'),
  loadLogic: () => import('./useBoardChoices').then((code) => code.useBoardChoices),
})
