// Labels for tasks. Each user has their own labels.
import type { TaskLabel } from '@/quorixMobile/foundation/types/task'
import { taskLabels } from '../../data/taskLabels'
import { newId } from '../../world/db'
import { findTask } from '../../world/tasks'
import { defineService, ok, errorResponse } from '../service'
import { labelsOf } from '../tasks/taskDetail'

export default defineService('units', (app, db) => {
  app.get('/task/auth/label/getMyLabelList', (c) => ok(labelsOf(db, c.var.user.identityId)))

  app.post('/task/auth/label/addTaskLabel', async (c) => {
    const { labelName, labelAttr } = await c.req.json<TaskLabel>()
    const labelId = newId(db, 'task-label')
    const { identityId } = c.var.user
    db(taskLabels).unshift({ labelId, labelName, labelAttr: Number(labelAttr), identityId })
    return ok(labelId)
  })

  app.post('/task/auth/label/modifyTaskLabel', async (c) => {
    const { labelId, labelName, labelAttr } = await c.req.json<TaskLabel>()
    const label = labelsOf(db, c.var.user.identityId).find((one) => one.labelId === labelId)
    if (!label) return errorResponse(404, '标签不存在')
    Object.assign(label, { labelName, labelAttr: Number(labelAttr) })
    return ok(true)
  })

  app.post('/task/auth/task/addLabelBatch', async (c) => {
    const { taskId, labelList } = await c.req.json<{ taskId: string; labelList: string[] }>()
    const task = findTask(db, taskId)
    if (!task) return errorResponse(404, '任务不存在')
    const own = labelsOf(db, c.var.user.identityId).map(({ labelId }) => labelId)
    const others = (task.labelIds ?? []).filter((labelId) => !own.includes(labelId))
    task.labelIds = [...others, ...labelList.filter((labelId) => own.includes(labelId))]
    return ok(true)
  })
})
