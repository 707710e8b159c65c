import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['board'],
  load: () => import('./BoardMobile.vue'),
  loadLogic: () =>
    import('../../../shared/boards/useMenuBoardsAndFillDefault').then(
      (code) => code.useMenuBoardsAndFillDefault,
    ),
})
