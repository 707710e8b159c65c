import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['iframe'], load: () => import('./FrameWidget.vue') })
