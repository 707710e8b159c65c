import { defineWidget, fieldProps } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['businessinput'],
  load: () => import('./BusinessInputMobile.vue'),
  loadLogic: () => import('../../../shared/recordLink/useRecordLink').then((code) => code.useRecordLink),
  props: (field) => ({
    ...fieldProps(field),
    link: field.logic,
    isshowbusinessrelationsearch: field.form.isshowbusinessrelationsearch,
    onHandleDataSourceOpen: (menuId: string, businessId: string, instantRoute: string) =>
      field.form.emit('handleDataSourceOpen', menuId, businessId, instantRoute, field.widget.model),
  }),
})
