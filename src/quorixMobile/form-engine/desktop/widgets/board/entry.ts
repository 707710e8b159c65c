import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['board'],
  load: () => import('./Board.vue'),
  loadLogic: () =>
    import('./useBoardChoicesAndFillDefault').then((code) => code.useBoardChoicesAndFillDefault),
})
