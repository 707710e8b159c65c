import type { RouteComponent, RouteLocation, RouteRecordRaw } from 'vue-router'

/** The path's segments are the page's properties. The token in the last one is never read. */
const props = ({ params: { token, ...segments } }: RouteLocation) => segments

const page = (component: () => Promise<RouteComponent>, ...paths: string[]): RouteRecordRaw[] =>
  paths.map((path) => ({ path, component, props }))

export const detailRoutes: RouteRecordRaw[] = [
  ...page(
    () => import('./ErpFormStyleDetail.vue'),
    '/nativeload/businessdetails/:instantRoute/:businessId/:formType?',
    '/nativeload/businessdetails/:instantRoute/:menuId/:businessId/:formType',
    '/businessstyledetail/mobile/:instantRoute/:businessId/:token',
  ),
  ...page(
    () => import('./ErpFormDetailSingle.vue'),
    '/erpformdetailsingle/mobile/:instantRoute/:businessId/:token?',
  ),
  ...page(() => import('./BusinessDetail.vue'), '/businessDetail/mobile/:businessId/:instantRoute/:token?'),
  ...page(() => import('./ErpFormDetailView.vue'), '/erpformdetail/mobile/:instantRoute/:businessId/:token'),
  ...page(() => import('./FormRouter.vue'), '/formrouter/mobile/:token'),
  ...page(() => import('./NoRecordPage.vue'), '/homeindex/mobile/:id', '/applicationdetail/mobile/haveToken', '/applicationadd/mobile/haveToken'),
]
