// What the actions on a piece of work ask for: its buttons, its chat, its status and progress.
import type { TaskActionItem } from '@/quorixMobile/foundation/types/task'
import { button } from '../../data/menus/sampleButtons'
import { memberNamed, nameOf } from '../../world/people'
import { findTarget } from '../../world/targets'
import { findTask, taskAnswer, type Task, type WorkStatus } from '../../world/tasks'
import { menuOf, recordOf } from '../records/recordStore'
import { defineService, ok, Refused } from '../service'

const action = (actionUrl: string, actionName: string): TaskActionItem => ({ actionUrl, actionName })

function actionsOf({ taskStatus, taskType }: Task): TaskActionItem[] {
  const chat = action('message', '沟通')
  const evaluate = action('evaluate', '评价')
  if (taskStatus === '3') return [chat, evaluate]
  const approve = action('TaskApproval', taskType === '02' ? '审批' : '验收')
  return [approve, chat, action('forward', '转发'), action('trust', '委托'), evaluate]
}

/** By the relation type that a menu must have menus for. */
const FEEDBACK_BUTTONS = {
  exchangeButtonList: { 3: button('30203', '通知'), 6: button('30206', '派单') },
  reportButtonList: { 4: button('30204', '报告'), 2: button('30202', '总结') },
  analysisButtonList: { 1: button('30201', '评论') },
}

export default defineService('units', (app, db) => {
  function found<Row>(row: Row | undefined, name: string): Row {
    if (!row) throw new Refused(404, `${name}不存在`)
    return row
  }
  const taskOf = (taskId: string) => found(findTask(db, taskId), '任务')
  const targetOf = (itemId: string) => found(findTarget(db, itemId), '目标')

  app.get('/task/unauth/task/queryTaskById/:id', (c) => ok(taskAnswer(db, taskOf(c.req.param('id')))))

  app.get('/task/auth/work/task/queryWorkTaskById/:id', (c) => {
    const task = taskOf(c.req.param('id'))
    return ok({ ...taskAnswer(db, task), taskActionList: actionsOf(task) })
  })

  app.get('/task/auth/message/getBusinessArgs/:id', (c) => {
    const { taskId, taskTitle, taskUserList } = taskAnswer(db, taskOf(c.req.param('id')))
    const card = { businessVariablesJson: JSON.stringify({ taskId }), linkResourceCode: 'task-detail' }
    return ok(JSON.stringify({ ...card, messageContent: taskTitle, userList: taskUserList }))
  })

  app.post('/task/auth/task/modifyTaskStatus', async (c) => {
    const { taskId, taskStatus } = await c.req.json<{ taskId: string; taskStatus: WorkStatus }>()
    taskOf(taskId).taskStatus = taskStatus
    return ok(true)
  })

  // Only the shell's own screens send this.
  app.post('/task/auth/task/passOn', async (c) => {
    const { taskId, role, identityId } = await c.req.json<{
      taskId: string
      role: string
      identityId: string
    }>()
    const task = taskOf(taskId)
    if (role === 'leader') task.leaderIds = [identityId]
    else task.partyIds = [...new Set([...task.partyIds, identityId])]
    return ok(true)
  })

  app.get('/target/auth/item/queryMessageUserList/:id', (c) => {
    const { leaderIds, partyIds } = targetOf(c.req.param('id'))
    return ok(
      [...leaderIds, ...partyIds].map((id) => ({ ...memberNamed(db, id), identityName: nameOf(db, id) })),
    )
  })

  app.post('/target/auth/item/attr/status', async (c) => {
    const { itemId, itemStatus } = await c.req.json<{ itemId: string; itemStatus: WorkStatus }>()
    targetOf(itemId).itemStatus = itemStatus
    return ok(true)
  })

  app.post('/target/auth/item/attr/progress', async (c) => {
    const { itemId, itemSpeedProgress } = await c.req.json<{ itemId: string; itemSpeedProgress: number }>()
    targetOf(itemId).itemSpeedProgress = Number(itemSpeedProgress)
    return ok(true)
  })

  app.post('/erp/:route/auth/business/custom/queryMultiColumnValue', async (c) => {
    const { businessId, keySet } = await c.req.json<{ businessId: string; keySet: string[] }>()
    const record = recordOf(db, businessId)
    const values: Record<string, unknown> = { business_status: record.businessStatus, ...record.values }
    return ok(Object.fromEntries(keySet.map((key) => [key, values[key]])))
  })

  app.get('/erp/:route/auth/business/button/v5/buttonForAssemble/:id', (c) => {
    const { children = [], feedback = {} } = menuOf(db, recordOf(db, c.req.param('id')).menuId)
    const fastOperationList = children.map(({ menuId }) => ({
      relationMenuId: menuId,
      relationDisplayName: menuOf(db, menuId).meta.menuName,
    }))
    const lists = Object.entries(FEEDBACK_BUTTONS).map(([name, buttons]) => [
      name,
      Object.entries(buttons).flatMap(([type, offered]) => (feedback[type] ? [offered] : [])),
    ])
    return ok({ relationGroup: { fastOperationList }, ...Object.fromEntries(lists) })
  })
})
