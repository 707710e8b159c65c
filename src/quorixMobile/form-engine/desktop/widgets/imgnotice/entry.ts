import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['imgnotice'],
  load: () => import('../../../shared/ImgNotice.vue'),
  props: ({ widget }) => ({ widget }),
})
