import { defineWidget, textFieldProps } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['input'],
  load: () => import('./InputItem.vue'),
  props: textFieldProps,
})
