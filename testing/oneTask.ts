// Opens the detail page of a task, and edits the task's title.
import { findTask } from '@simulator/world/tasks'
import type { Task } from '@simulator/world/workTypes'
import { flushPromises } from '@vue/test-utils'
import { prepareMainModule } from './mainModule'
import { eventually, see } from './screen'

export const FAIR = 'task-fair'

/** Opens the detail page of a task. `task` returns the task as the backend has stored it. */
export async function openTaskDetail(taskId = FAIR, identityId?: string) {
  const page = prepareMainModule(identityId)
  await page.open(`/task/taskDetail?taskId=${taskId}`)
  await see('任务信息')
  return {
    ...page,
    task: () => findTask(page.backend.db, taskId) as Task,
    sentTo: (path: string) => page.backend.requestsTo(path).map(({ body }) => body),
  }
}

export async function typeTitle(text: string): Promise<void> {
  const field = await eventually(() => {
    const found = document.querySelector<HTMLTextAreaElement>('textarea[aria-label=任务标题]')
    if (!found) throw new Error('The title cannot be edited.')
    return found
  })
  field.value = text
  field.dispatchEvent(new Event('input', { bubbles: true }))
  await flushPromises()
}
