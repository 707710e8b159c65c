import { choiceFieldProps, defineWidget } from '../../../runtime/define-widget'

export default defineWidget({
  types: ['checkbox'],
  load: () => import('./CheckboxItem.vue'),
  props: choiceFieldProps,
})
