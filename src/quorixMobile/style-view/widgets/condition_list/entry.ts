import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['condition_list'], load: () => import('./ConditionList.vue') })
