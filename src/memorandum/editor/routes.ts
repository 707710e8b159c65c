import type { RouteLocationNormalized, RouteRecordRaw } from 'vue-router'
import { readStartTimeSegment } from '../core/addresses'

const component = () => import('./AddMemorandum.vue')

function storedProps({ params: { id, selectType, startTime, isCur } }: RouteLocationNormalized) {
  const start = readStartTimeSegment(String(startTime))
  return { stored: { id, selectType, startTime: start, isOccurrence: isCur === '1' } }
}

export default [
  { path: '/addMemorandum/:time/:token', component, props: ({ params }) => ({ time: params.time }) },
  { path: '/toAddPage/:token', component },
  {
    path: '/editDetails/:clickModel/:id/:selectType/:startTime/:isCur/:curTab',
    component,
    props: storedProps,
  },
] satisfies RouteRecordRaw[]
