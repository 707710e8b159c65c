import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['application_list'], load: () => import('./ApplicationList.vue') })
