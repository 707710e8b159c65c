import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['board'],
  load: () => import('./Board.vue'),
  loadLogic: () => import('./useBoardsAndFillDefault').then((code) => code.useBoardsAndFillDefault),
})
