import { defineWidget, textFieldProps } from '../../../runtime/define-widget'

export default defineWidget({
  types: ['input'],
  load: () => import('./InputItem.vue'),
  props: textFieldProps,
})
