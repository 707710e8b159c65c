import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['bind_url'], load: () => import('./BindUrl.vue') })
