import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['shuffling'], load: () => import('./ShufflingView.vue') })
