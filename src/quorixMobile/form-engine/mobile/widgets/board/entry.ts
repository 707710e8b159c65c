import { defineWidget, fieldProps } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['board'],
  load: () => import('./BoardMobile.vue'),
  loadLogic: () => import('../../../shared/boards/useMenuBoards').then((code) => code.useMenuBoards),
  props: (field) => ({ ...fieldProps(field), boardList: field.logic }),
})
