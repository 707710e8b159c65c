import type { RouteLocationNormalized, RouteRecordRaw } from 'vue-router'
import { readStartTimeSegment, type DetailTarget } from '../core/addresses'
import type { DetailSource } from './useMemoEditAndChat'

const component = () => import('./MemoDetail.vue')

const SEGMENTS = ':clickModel/:id/:dealFlag/:startTime/:selectType/:curTab'

function propsOf({ params }: RouteLocationNormalized): { source: DetailSource } {
  const { clickModel, id, dealFlag, startTime, selectType, curTab } = params as Record<
    keyof DetailTarget,
    string
  >
  const selector = { selectType, startTime: dealFlag === '2' ? readStartTimeSegment(startTime) : undefined }
  return { source: { id, selector, opener: { clickModel, curTab } } }
}

export default [
  { path: `/showDetails/${SEGMENTS}/:token`, component, props: propsOf },
  { path: `/toDetail/${SEGMENTS}`, component, props: propsOf },
  {
    path: '/messageDialog/memoDetails/:id/:token',
    component,
    props: ({ params }) => ({ source: { id: params.id } }),
  },
  {
    path: '/memodetail/:id',
    name: 'memorandumdetail',
    component: () => import('./HandoverDetail.vue'),
    props: true,
  },
] satisfies RouteRecordRaw[]
