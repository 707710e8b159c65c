import { defineWidget, textFieldProps } from '../../../runtime/define-widget'

export default defineWidget({
  types: ['textarea', 'quickreply'],
  load: () => import('./TextareaItem.vue'),
  props: textFieldProps,
})
