import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['notice'],
  load: () => import('./NoticeItem.vue'),
  props: ({ widget }) => ({ widget }),
})
