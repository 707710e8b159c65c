import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['baiduMap'],
  load: () => import('./BaiduMapMobile.vue'),
})
