import type { RouteRecordRaw } from 'vue-router'
import { pageRoutes } from './pageRoutes'

const addForm = () => import('./FormAddRouter.vue')
const addBesideStyle = () => import('./BusinessAddStyle.vue')
const startForm = () => import('./ApplicationStartForm.vue')
const quickAdd = () => import('../add/steps/AddBusiness.vue')
const childCreate = () => import('../add/steps/BusinessSubCreate.vue')
const issuedRecords = () => import('./FormDetailMore.vue')

const taskStep = (start: string, page: string): RouteRecordRaw => ({
  path: `${start}/mobile/:instantRoute/:menuId/:formShareId/:dataSources/:taskId/:token`,
  component: () => import('./TaskStepPage.vue'),
  props: ({ params }) => ({ ...params, page }),
})

export const addRoutes = [
  ...pageRoutes(addForm, [
    '/nativeload/formaddroute/:instantRoute/:menuId',
    '/nativeload/businessAdd/:menuId/:templateType?',
    '/formaddsubroute/mobile/:instantRoute/:menuId/:parentBusinessId/:token',
    '/formaddroute/mobile/:instantRoute/:menuId/:token',
    '/formaddroute/mobile/:instantRoute/:menuId/:backType/:templateType/:token',
  ]),
  ...pageRoutes(addBesideStyle, ['/nativeload/businessAddStyle/:menuId/:styleId/:tabActive?']),
  ...pageRoutes(startForm, [
    '/applicationstartfrom/:approvalDefinitionId/:instantRoute/:menuId/:formShareId/:taskId/:token',
  ]),
  ...pageRoutes(quickAdd, ['/addbusiness/mobile/:instantRoute/:menuId/:token']),
  ...pageRoutes(childCreate, [
    '/businesssubcreate/mobile/:instantRoute/:parentBusinessId/:menuId/:formShareId/:taskId/:token',
  ]),
  taskStep('/businessdetailafter', 'BusinessDetailAfter'),
  taskStep('/businessdetailaftersingle', 'BusinessDetailAfterSingle'),
  ...pageRoutes(issuedRecords, ['/erpformdetailmore/mobile/:instantRoute/:menuId/:businessId/:token']),
]
