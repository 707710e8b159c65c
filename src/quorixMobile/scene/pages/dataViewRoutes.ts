import type { RouteRecordRaw } from 'vue-router'

const component = () => import('./DataViewPage.vue')

// Don't correct the spelling of these paths, because existing links contain it.
export const dataViewRoutes: RouteRecordRaw[] = [
  {
    path: '/businesssFlowDataView/mobile/:instantRoute/:businessId/:token?',
    component,
    props: ({ params: { instantRoute, businessId } }) => ({
      instantRoute,
      businessId,
      backResult: { refresh: '1' },
    }),
  },
  {
    path: '/businesssViewData/mobile/:instantRoute/:businessId/:erpSceneId',
    component,
    props: ({ params }) => ({ ...params, backResult: { refresh: '' } }),
  },
]
