import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['notice'],
  load: () => import('./Notice.vue'),
  props: ({ widget }) => ({ widget }),
})
