import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['progress'], load: () => import('./ProgressPc.vue') })
