import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['count_down'], load: () => import('./CountDown.vue') })
