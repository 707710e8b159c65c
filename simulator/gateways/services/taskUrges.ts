import { findTask } from '../../world/tasks'
import { findApplicationOfTask } from '../approvals/applicationStore'
import { defineService, ok, errorResponse } from '../service'

export default defineService('units', (app, db) => {
  // In the native app, people who are urged to finish a task get a message. No page loads this message, so
  // the simulator does not store it.
  app.post('/task/auth/task/urge', async (c) => {
    const { taskId } = await c.req.json<{ taskId: string }>()
    return findTask(db, taskId) || findApplicationOfTask(db, taskId) ? ok() : errorResponse(404, '任务不存在')
  })
})
