import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['board'],
  load: () => import('./Board.vue'),
  loadLogic: () => import('./useBoardChoices').then((code) => code.useBoardChoices),
})
