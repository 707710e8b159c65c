import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['time_steps'], load: () => import('./TimeSteps.vue') })
