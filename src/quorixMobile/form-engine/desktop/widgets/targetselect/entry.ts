import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['targetselect'], load: () => import('./TargetSelect.vue') })
