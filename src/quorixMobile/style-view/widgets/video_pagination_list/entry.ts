import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({
  types: ['video_pagination_list'],
  load: () => import('./VideoPaginationList.vue'),
})
