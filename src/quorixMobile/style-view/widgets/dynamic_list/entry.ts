import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['dynamic_list'], load: () => import('./DynamicList.vue') })
