import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['customer_service'], load: () => import('./CustomerService.vue') })
