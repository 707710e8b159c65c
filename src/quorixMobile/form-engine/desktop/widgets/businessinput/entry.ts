import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({
  types: ['businessinput'],
  load: () => import('./BusinessInput.vue'),
  loadLogic: () => import('../../../shared/recordLink/useRecordLink').then((code) => code.useRecordLink),
  props: (field) => ({ field, link: field.logic }),
})
