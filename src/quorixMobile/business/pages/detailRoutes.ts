import type { RouteComponent, RouteLocation, RouteRecordRaw } from 'vue-router'

/** The path's segments are the page's properties. The token in the last one is never read. */
const props = ({ params: { token, ...segments } }: RouteLocation) => segments

const page = (component: () => Promise<RouteComponent>, paths: string[], index?: number): RouteRecordRaw[] =>
  paths.map((path) => ({ path, component, props, meta: { index } }))

const styleDetail = () => import('./ErpFormStyleDetail.vue')
const sharedDetail = () => import('./ErpFormDetailSingle.vue')
const taskDetail = () => import('./BusinessDetail.vue')
const readOnlyRecord = () => import('./ErpFormDetailView.vue')
const formRouter = () => import('./FormRouter.vue')
const noRecord = () => import('./NoRecordPage.vue')

export const detailRoutes = [
  ...page(styleDetail, [
    '/nativeload/businessdetails/:instantRoute/:businessId/:formType?',
    '/nativeload/businessdetails/:instantRoute/:menuId/:businessId/:formType',
    '/businessstyledetail/mobile/:instantRoute/:businessId/:token',
  ]),
  ...page(sharedDetail, ['/erpformdetailsingle/mobile/:instantRoute/:businessId/:token?']),
  ...page(taskDetail, ['/businessDetail/mobile/:businessId/:instantRoute/:token?']),
  ...page(readOnlyRecord, ['/erpformdetail/mobile/:instantRoute/:businessId/:token']),
  ...page(formRouter, ['/formrouter/mobile/:token'], 2),
  ...page(noRecord, ['/homeindex/mobile/:id']),
  ...page(noRecord, ['/applicationdetail/mobile/haveToken', '/applicationadd/mobile/haveToken'], 2),
]
