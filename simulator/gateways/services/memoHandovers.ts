import type { Context } from 'hono'
import type { EntrustForm, HandoverUser, ImmediateForm } from '@/memorandum/core/handoverTypes'
import { findPerson } from '../../world/people'
import { addTask } from '../../world/tasks'
import { editableMemo, storedTime } from '../memos/memoStore'
import { HANDOVER, type Handover } from '../memos/storedMemo'
import { defineService, ok, Refused, type Env } from '../service'

const AUTH = '/memorandum/auth'

export default defineService('units', (app, db) => {
  function identityOf({ userId, userIdentityId }: HandoverUser) {
    if (findPerson(db, userIdentityId)?.userId !== userId) throw new Refused(400, '人员不存在')
    return userIdentityId
  }

  function handOver(
    c: Context<Env>,
    memoType: Handover['memoType'],
    form: ImmediateForm,
    to: HandoverUser[],
  ) {
    const { user } = c.var
    const memos = form.ids.map((id) => editableMemo(db, user, id))
    const takerIds = to.map(identityOf)
    const startTime = storedTime(form.wqspMemorandumInfoArranged.startTime) ?? ''
    const endTime = storedTime(form.wqspMemorandumInfoArranged.endTime) ?? ''
    for (const memo of memos) {
      memo.handover = { memoType, takerIds, startTime, endTime }
      if (memoType === HANDOVER.entrusted) continue
      const { enterpriseId, identityId } = user
      const taskTitle = memo.base.titleName
      addTask(db, { enterpriseId, identityId, taskTitle, partyIds: takerIds, startTime, endTime })
    }
    return ok()
  }

  const asTasks = { immediateSave: HANDOVER.assigned, dispatchSave: HANDOVER.dispatched }
  for (const [operation, memoType] of Object.entries(asTasks))
    app.post(`${AUTH}/infoarranged/${operation}`, async (c) => {
      const form = await c.req.json<ImmediateForm>()
      return handOver(c, memoType, form, form.wqspMemorandumInfoUserList)
    })

  app.post(`${AUTH}/baseinfo/entrust`, async (c) => {
    const form = await c.req.json<EntrustForm>()
    return handOver(c, HANDOVER.entrusted, form, [form.entrustUser])
  })

  app.post(`${AUTH}/baseinfo/recall`, (c) => {
    const memo = editableMemo(db, c.var.user, c.req.query('ids'))
    if (!memo.handover || memo.identityId !== c.var.user.identityId) throw new Refused(400, '无法撤回')
    memo.handover = undefined
    return ok()
  })
})
