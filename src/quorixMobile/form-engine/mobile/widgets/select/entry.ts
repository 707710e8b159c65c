import { choiceFieldProps, defineWidget } from '../../../runtime/define-widget'

export default defineWidget({
  types: ['select'],
  load: () => import('./SelectItem.vue'),
  props: choiceFieldProps,
})
