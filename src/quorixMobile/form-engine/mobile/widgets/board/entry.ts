import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['board'],
  load: () => import('./BoardMobile.vue'),
  loadLogic: () => import('../../../shared/boards/useMenuBoards').then((code) => code.useMenuBoards),
})
