// The tasks of a record, and creating one.
import type { TaskCreateRequest, TaskQuery } from '@/quorixMobile/foundation/types/task'
import { childTaskDefines, taskDefineIds } from '../../data/taskDefinitions'
import { addTask, taskAnswer, tasksOf, type Task } from '../../world/tasks'
import { recordOf } from '../records/recordStore'
import { defineService, ok, pageOf, refuse } from '../service'
import { meetsTime } from '../timeCondition'

function matches(task: Task, query: TaskQuery): boolean {
  const { taskQueryType, taskStatusList = [], taskUserList = [] } = query
  const members = [...task.leaderIds, ...task.partyIds]
  return (
    (task.taskType === '02') === (taskQueryType === '02') &&
    (!taskStatusList.length || taskStatusList.includes(task.taskStatus)) &&
    (!taskUserList.length || members.some((id) => taskUserList.includes(id))) &&
    meetsTime(query, task.startTime ?? task.createDate, task.endTime)
  )
}

export default defineService('units', (app, db) => {
  app.post('/task/auth/task/getBusinessTaskListPage', async (c) => {
    const query = await c.req.json<TaskQuery>()
    const ids = [query.bizId, ...(query.bizIds ?? [])].filter(Boolean)
    const found = tasksOf(db).filter((task) => ids.includes(task.businessId) && matches(task, query))
    const page = pageOf(c, found)
    return ok({ ...page, list: page.list.map((task) => taskAnswer(db, task)) })
  })

  app.get('/task/auth/task/getTaskBasicListByBizId/:id', (c) => {
    const tasks = tasksOf(db).filter(({ businessId }) => businessId === c.req.param('id'))
    return ok(tasks.map((task) => taskAnswer(db, task)))
  })

  app.get('/erp/:route/auth/business/getParamForCreateTask/:id', (c) => {
    const { id, menuId = '' } = recordOf(db, c.req.param('id'))
    return ok({ businessId: id, taskDefineId: taskDefineIds[menuId] })
  })

  app.get('/task/auth/task/getChildrenTaskDefineList/:id', (c) =>
    ok(childTaskDefines[c.req.param('id')] ?? []),
  )

  // The body also holds the parameters of the record that the task is for.
  app.post('/board/auth/task/createBoardTask', async (c) => {
    const request = await c.req.json<Partial<TaskCreateRequest> & { businessId?: string }>()
    const { taskTitle, taskType, startTime, endTime, businessId, targetId } = request
    if (!taskTitle?.trim()) return refuse(400, '任务标题不能为空')
    const { enterpriseId, identityId } = c.var.user
    const leaderIds = [...(request.executeIds ?? []), ...(request.approverIds ?? [])]
    const { taskId } = addTask(db, {
      ...{ enterpriseId, identityId, taskTitle, taskType, startTime, endTime, businessId, targetId },
      leaderIds: leaderIds.length ? leaderIds : [identityId],
      partyIds: request.trackIds ?? [],
    })
    return ok(taskId)
  })
})
