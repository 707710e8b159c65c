import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['baidu_map'], load: () => import('./MapWidget.vue') })
