import type { RouteRecordRaw } from 'vue-router'

// Both paths are spelled as those who open them know them.
export const flowRoutes: RouteRecordRaw[] = [
  {
    path: '/businesssFlowLogicView/mobile/:erpSceneId/:token?',
    component: () => import('./BusinessFlowLogicViewPage.vue'),
    props: ({ params }) => ({ erpSceneId: params.erpSceneId }),
  },
]
