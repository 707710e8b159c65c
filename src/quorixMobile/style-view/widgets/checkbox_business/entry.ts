import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['checkbox_business'], load: () => import('./DeviceList.vue') })
