// The work collection shows records, tasks, targets and conversations in one list. This service returns the
// list, and stores how each user has marked its items, for example as followed or pinned.
import type { WorkAssembleQuery } from '@/quorixMobile/foundation/types/work'
import type { Marks } from '../../data/collectedWork'
import { timeText } from '../../world/clock'
import { defineService, ok, pageOf } from '../service'
import { marksOf } from '../work/workMarks'
import { queryWork } from '../work/workQuery'

const COLLECTION = '/target/auth/work/assemble'

type Change = (marks: Marks, workId: string) => unknown

const singleChanges: Record<string, Change> = {
  addFollow: ({ followed }, workId) => followed.add(workId),
  cancelFollow: ({ followed }, workId) => followed.delete(workId),
  addTop: ({ pinned }, workId) => pinned.add(workId),
  cancelTop: ({ pinned }, workId) => pinned.delete(workId),
  addRecently: ({ used }, workId) => used.set(workId, timeText()),
}

const batchChanges: Record<string, Change> = {
  remove: ({ removed }, workId) => removed.add(workId),
  'personal/removeRecentlyBatch': ({ used }, workId) => used.delete(workId),
}

export default defineService('units', (app, db) => {
  app.post(`${COLLECTION}/queryWorkAssembleForPage`, async (c) =>
    ok(pageOf(c, queryWork(db, c.var.user.identityId, await c.req.json<WorkAssembleQuery>()))),
  )

  for (const [operation, change] of Object.entries(singleChanges))
    app.post(`${COLLECTION}/personal/${operation}/:workId`, (c) => {
      change(marksOf(db, c.var.user.identityId), c.req.param('workId'))
      return ok(true)
    })

  for (const [operation, change] of Object.entries(batchChanges))
    app.post(`${COLLECTION}/${operation}`, async (c) => {
      const { workIdList } = await c.req.json<{ workIdList: string[] }>()
      for (const workId of workIdList) change(marksOf(db, c.var.user.identityId), workId)
      return ok(true)
    })
})
