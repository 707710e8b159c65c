import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({
  types: ['detail_author_title'],
  load: () => import('./DetailAuthorTitle.vue'),
})
