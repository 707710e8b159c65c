import type { RouteRecordRaw } from 'vue-router'

// Don't correct the spelling of this path, because existing links contain it.
export const flowRoutes: RouteRecordRaw[] = [
  {
    path: '/businesssFlowLogicView/mobile/:erpSceneId/:token?',
    component: () => import('./BusinessFlowLogicViewPage.vue'),
    props: ({ params }) => ({ erpSceneId: params.erpSceneId }),
  },
]
