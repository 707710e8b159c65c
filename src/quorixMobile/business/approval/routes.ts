import type { RouteRecordRaw } from 'vue-router'
import { pageRoutes } from '../pages/pageRoutes'
import type { ListType } from './lists/listKinds'
import type { OperationPageName } from './operation/operationPages'

const listPage = (type: ListType): RouteRecordRaw => ({
  path: `/${type}/haveToken`,
  component: () => import('./lists/ApprovalListPage.vue'),
  props: { type },
})

const operationPage = (start: string, page: OperationPageName): RouteRecordRaw => ({
  path: `${start}/:resourceId/:businessId/:taskId/:token`,
  component: () => import('./operation/ApprovalOperationPage.vue'),
  props: ({ params: { resourceId, taskId } }) => ({ resourceId, taskId, page }),
})

export const approvalRoutes = [
  ...pageRoutes(
    () => import('./home/MobileIndex.vue'),
    ['/approval/index/index/:applicationId/:token', '/approval/index/haveToken'],
  ),
  ...pageRoutes(() => import('./home/ApprovalStart.vue'), ['/approvalstart/haveToken']),
  ...pageRoutes(
    () => import('./form/ApprovalStartForm.vue'),
    [
      // `formShareId` and `taskId` may be empty, because some callers have no id for them.
      '/approvestartform/:approvalDefinitionId/:formShareId([^/]*)/:taskId([^/]*)/:token',
      '/formupdate/haveToken/:approvalDefineId/:executionId',
      '/formupdate/haveToken/:approvalDefineId/:executionId/:isSearch/:type',
    ],
  ),
  ...pageRoutes(() => import('./form/ApprovalFormDetail.vue'), ['/formdetail/:executionid/:token']),
  listPage('listtodo'),
  listPage('listend'),
  listPage('listmy'),
  listPage('listcc'),
  ...pageRoutes(() => import('./lists/ApprovalSearch.vue'), ['/approvalsearch/haveToken/:type']),
  operationPage('/approveoperation', 'ApprovalOperation'),
  operationPage('/approveoperationsign', 'ApprovalOperationSign'),
  operationPage('/approveoperationuser', 'ApprovalOperationUser'),
  operationPage('/approveoperationusersign', 'ApprovalOperationUserSign'),
  operationPage('/approveforward', 'ApprovalForward'),
  ...pageRoutes(() => import('./SceneDiagramPage.vue'), ['/scenediagram/:taskId/:token']),
  ...pageRoutes(() => import('./TaskUrge.vue'), ['/taskurge/:taskId/:token']),
]
