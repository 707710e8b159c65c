import { defineWidget } from '../../../runtime/define-widget'

export default defineWidget({
  types: ['imgnotice'],
  load: () => import('../../../shared/ImgNotice.vue'),
  props: ({ widget }) => ({ widget }),
})
