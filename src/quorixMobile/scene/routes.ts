import type { RouteRecordRaw } from 'vue-router'

const DataViewPage = () => import('./pages/DataViewPage.vue')

// Don't correct the spelling of these paths, because existing links contain it.
export const sceneRoutes: RouteRecordRaw[] = [
  {
    path: '/businesssFlowDataView/mobile/:instantRoute/:businessId/:token?',
    component: DataViewPage,
    props: ({ params: { instantRoute, businessId } }) => ({
      instantRoute,
      businessId,
      backResult: { refresh: '1' },
    }),
  },
  {
    path: '/businesssViewData/mobile/:instantRoute/:businessId/:erpSceneId',
    component: DataViewPage,
    props: ({ params }) => ({ ...params, backResult: { refresh: '' } }),
  },
  {
    path: '/businesssFlowLogicView/mobile/:erpSceneId/:token?',
    component: () => import('./pages/BusinessFlowLogicViewPage.vue'),
    props: ({ params }) => ({ erpSceneId: params.erpSceneId }),
  },
]
