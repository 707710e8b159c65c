import { defineWidget, fieldProps } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['baiduMap'],
  load: () => import('./BaiduMapMobile.vue'),
  // Only its own option locks a map.
  props: (field) => ({
    ...fieldProps(field),
    itemDisabled: Boolean(field.widget.options.disabled),
    owner: field,
  }),
})
