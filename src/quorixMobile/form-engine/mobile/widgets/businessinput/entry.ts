import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['businessinput'],
  load: () => import('./BusinessInputMobile.vue'),
  loadLogic: () => import('../../../shared/recordLink/useRecordLink').then((code) => code.useRecordLink),
  props: (field) => ({ field, link: field.logic }),
})
