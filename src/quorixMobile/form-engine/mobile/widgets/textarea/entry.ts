import { defineWidget, textFieldProps } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['textarea', 'quickreply'],
  load: () => import('./TextareaItem.vue'),
  props: textFieldProps,
})
