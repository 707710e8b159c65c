import { defineDesktopWidget } from '../../defineDesktopWidget'

export default defineDesktopWidget({
  types: ['imgnotice'],
  load: () => import('../../../shared/ImgNotice.vue'),
  props: ({ widget }) => ({ widget }),
})
