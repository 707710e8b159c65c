import type { Component } from 'vue'
import type { RouteRecordRaw } from 'vue-router'
import { queryProps } from '@/common/queryProps'

/**
 * The properties of a panel, and for each of them the query parameter that contains its value. The first
 * property is required.
 */
type Inputs = Record<string, string>

function panelRoute(
  name: string,
  load: () => Promise<{ default: Component }>,
  inputs: Inputs,
): RouteRecordRaw {
  const [needed = ''] = Object.keys(inputs)
  const keys = Object.entries({ ...inputs, instantRoute: 'instantRoute' })
  return {
    path: `/${name}/mobile/haveToken`,
    async component() {
      const [{ asPage }, panel] = await Promise.all([import('./asPage'), load()])
      return asPage(panel.default, needed)
    },
    props: (route) => ({
      inputs: Object.fromEntries(keys.map(([prop, key]) => [prop, queryProps(key)(route)[key] || undefined])),
    }),
    meta: { index: 2 },
  }
}

const record = { businessId: 'businessId' }
const recordInMenu = { ...record, menuId: 'menuId' }

export const sendingRoutes = [
  panelRoute('shareList', () => import('../share/ShareLogList.vue'), recordInMenu),
  panelRoute('shareForm', () => import('../share/ShareForm.vue'), recordInMenu),
  panelRoute('shareFormDetail', () => import('../share/ShareDetail.vue'), { id: 'id' }),
  panelRoute('publishList', () => import('../share/PublishLogList.vue'), record),
  panelRoute('publishForm', () => import('../share/PublishForm.vue'), record),
  panelRoute('publishFormDetail', () => import('../share/PublishDetail.vue'), { id: 'id' }),
  panelRoute('remindForm', () => import('../remind/RemindForm.vue'), record),
  panelRoute('remindDetail', () => import('../remind/RemindDetail.vue'), { remindingId: 'id' }),
]
