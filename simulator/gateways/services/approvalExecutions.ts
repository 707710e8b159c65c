// Lets users save, submit, approve and reject applications. Also returns the details of an application, and
// four lists of applications.
import type {
  ApprovalExecution,
  ApprovalListQuery,
  WqspApprovalOperateVo,
} from '@/quorixMobile/foundation/types/approval'
import type { Application } from '../../data/approvals/applications'
import {
  applicationOf,
  applicationsOf,
  definitionOf,
  holdersOf,
  operate,
  storeApplication,
} from '../approvals/applicationStore'
import { rowOf, taskDetailOf } from '../approvals/responses'
import { defineService, ok, pageOf } from '../service'

const EXECUTION = '/approval/auth/execution'

export default defineService('units', (app, db) => {
  const serveStoring = (operation: string, state: 'draft' | 'running') =>
    app.post(`/approval/auth/initiate/${operation}`, async (c) =>
      ok(storeApplication(db, c.var.user, await c.req.json<ApprovalExecution>(), state)),
    )
  serveStoring('saveApprovalExecution', 'draft')
  serveStoring('startApprovalExecution', 'running')

  app.post(`${EXECUTION}/operateApproval`, async (c) => {
    operate(db, c.var.user, await c.req.json<WqspApprovalOperateVo>())
    return ok()
  })

  app.get(`${EXECUTION}/getExecutionDetails`, (c) => {
    const { executionId, formData } = applicationOf(db, c.req.query('executionId'))
    return ok({ executionId, formData })
  })

  // Only the simulated native app sends this request.
  app.get(`${EXECUTION}/taskDetail/:id`, (c) =>
    ok(taskDetailOf(db, c.var.user, applicationOf(db, c.req.param('id')))),
  )

  function meets({ definitionId }: Application, { categoryId, approvalApplicationId }: ApprovalListQuery) {
    const definition = definitionOf(db, definitionId)
    if (categoryId && definition.categoryId !== categoryId) return false
    return !approvalApplicationId || definition.applicationId === approvalApplicationId
  }

  /**
   * Adds the endpoint for one of the four lists of applications. `peopleOf` returns the identity ids of the
   * people who see an application in this list.
   */
  const serveList = (operation: string, peopleOf: (application: Application) => string[]) =>
    app.post(`${EXECUTION}/${operation}`, async (c) => {
      const query = await c.req.json<ApprovalListQuery>()
      const rows = applicationsOf(db)
        .filter((one) => peopleOf(one).includes(c.var.user.identityId) && meets(one, query))
        .map((one) => rowOf(db, one))
        .filter(({ executionTitle }) => executionTitle?.includes(query.executionTitle ?? ''))
      return ok(pageOf(c, rows))
    })
  serveList('getRuntimeApprovalList', (one) => holdersOf(db, one))
  serveList('getProcessedApprovalList', ({ operations }) => operations.map(({ identityId }) => identityId))
  serveList('getMyInitiateApprovalList', ({ identityId }) => [identityId])
  serveList('getCcApprovalList', ({ reporterIds }) => reporterIds)
})
