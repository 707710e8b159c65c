import { defineWidget } from '../../../runtime/define-widget'

export default defineWidget({
  types: ['notice'],
  load: () => import('./NoticeItem.vue'),
  props: ({ widget }) => ({ widget }),
})
