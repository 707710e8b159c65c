import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['condition_table'], load: () => import('./ConditionTable.vue') })
