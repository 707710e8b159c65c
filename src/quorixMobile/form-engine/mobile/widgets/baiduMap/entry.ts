import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['baiduMap'],
  load: () => import('./BaiduMapMobile.vue'),
  loadLogic: () => import('../../../shared/location/useLocation').then((code) => code.askDevicePlace),
})
