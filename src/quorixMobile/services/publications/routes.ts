import type { RouteLocationNormalized, RouteRecordRaw } from 'vue-router'
import type { PublicationKind } from './publicationKinds'

const list = () => import('./PublicationList.vue')
const detail = () => import('./PublicationDetail.vue')

/** The shell fills in `token` at the end of the first two paths. The pages do not use it. */
function routesOf(kind: PublicationKind): RouteRecordRaw[] {
  const props = ({ params }: RouteLocationNormalized) => ({ ...params, kind })
  const ofRecord = ':instantRoute/:titleName/:menuId/:publishId'
  return [
    { path: `/${kind}list/mobile/:titleName/:instantRoute/:menuId/:token`, component: list, props },
    { path: `/${kind}detail/mobile/${ofRecord}/:token`, component: detail, props },
    { path: `/${kind}detail/mobile/:detailtype/${ofRecord}/haveToken`, component: detail, props },
  ]
}

export const publicationRoutes = [...routesOf('notice'), ...routesOf('policy')]
