import { choiceFieldProps, defineWidget } from '../../../runtime/define-widget'

export default defineWidget({
  types: ['radio'],
  load: () => import('./RadioItem.vue'),
  props: choiceFieldProps,
})
