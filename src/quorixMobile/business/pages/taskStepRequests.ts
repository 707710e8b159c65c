// The three requests that save a form as a step of a task. A task can have one record of its own, with the id of the task,
// and any number of further records. A request without `id` always creates a further record.
import { saveAndExecuteFlow, saveBusiness } from '@/quorixMobile/foundation/api/businessApi'
import type { BusinessSaveRequest } from '@/quorixMobile/foundation/types/record'

export interface TaskStep {
  instantRoute: string
  menuId: string
  formShareId: string
  dataSources: string
  /** The id of the task, which is also the id of the record that belongs to it. */
  taskId: string
}

const linkToTask = ({ taskId, dataSources, formShareId }: TaskStep) => ({
  parentTaskId: taskId,
  dataSources,
  shareDataId: formShareId,
})

/**
 * Creates a further record, even if the form shows the task's own record. That record stays as it is, and the new one
 * contains the user's input. The server expects this of `ButtonId.save`.
 */
export const createFurtherRecord = (step: TaskStep, request: BusinessSaveRequest) =>
  saveBusiness(step.instantRoute, { ...request, ...linkToTask(step) })

/** Creates or changes the task's own record, which the server finds by `id`. Moves the task on to its next step. */
export const saveOwnRecordAndContinue = (step: TaskStep, request: BusinessSaveRequest) =>
  saveAndExecuteFlow(step.instantRoute, {
    ...request,
    ...linkToTask(step),
    id: step.taskId,
    taskId: step.taskId,
  })

/**
 * Creates a further record, and moves the task on to its next step. For this button, the server expects only `taskId`, and
 * not the link to the task.
 */
export const createFurtherRecordAndContinue = (step: TaskStep, request: BusinessSaveRequest) =>
  saveAndExecuteFlow(step.instantRoute, { ...request, taskId: step.taskId })
