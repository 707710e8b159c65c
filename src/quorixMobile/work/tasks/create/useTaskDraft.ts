import { computed, reactive, shallowRef } from 'vue'
import { logUnlessShown, isCancelled } from '@/common/http/failure'
import { moment } from '@/common/time/moment'
import { toast } from '@/common/ui/toast'
import { createBoardTask } from '@/quorixMobile/foundation/api/taskApi'
import { toastFailed } from '@/quorixMobile/foundation/http/toastFailed'
import { useSendOncePage } from '@/quorixMobile/foundation/sending/useSendOncePage'
import type { ItemChoice } from '../../shared/picker/useSingleItemChoice'
import {
  isReversed,
  definitionOrApproverProblem,
  taskRequest,
  TITLE_LENGTH,
  type CreateQuery,
  type TaskDraft,
} from './taskRequest'
import { useTaskTypeAndParams } from './useTaskTypeAndParams'

const today = (hour: number) => moment().startOf('day').hour(hour).minute(30)

/**
 * The form for a new task. Both functions must close the page: `onCreated` is called after the task was
 * created, and `leave` when the user goes back.
 * `mayExist` is true if the task may have been created although no response has arrived.
 */
export function useTaskDraft(query: CreateQuery, leave: (mayExist: boolean) => void, onCreated: () => void) {
  // Shortens the given title to the maximum length. Otherwise the text field would shorten it, and that would
  // look like a change by the user.
  const givenTitle = [...query.taskTitle].slice(0, TITLE_LENGTH).join('')
  const draft = reactive<TaskDraft>({
    taskTitle: givenTitle,
    taskDesc: '',
    targetId: query.workId,
    path: query.workPath,
    people: [],
    startTime: today(8),
    endTime: today(17),
    spendTime: '',
  })
  const params = useTaskTypeAndParams(query)
  /**
   * The work item that the user has picked for the task. When the user opens the picker again, it starts with
   * this item.
   */
  const source = shallowRef<ItemChoice>()

  function takeSource(choice?: ItemChoice) {
    source.value = choice
    const { workPath, workId = '', workTitle = '' } = choice?.item ?? {}
    Object.assign(draft, { path: workPath || workTitle, targetId: workId, taskTitle: workTitle })
  }

  const formContent = () => JSON.stringify([draft, params.type.value])
  const givenContent = formContent()
  const isChanged = () => formContent() !== givenContent
  let mayExist = false
  const { busy, canSend, send, goBack } = useSendOncePage(() => leave(mayExist || busy.value), isChanged)
  /** Says what the user must still fill in. Empty if the task can be submitted. */
  const missing = computed(() => {
    if (!draft.taskTitle.trim()) return '请输入任务标题'
    return draft.people.length ? '' : '请选择成员'
  })
  /** The same text, but only after the user has begun to fill in the form. */
  const hint = computed(() => (isChanged() ? missing.value : ''))

  /**
   * Creates the task. If something is missing, shows an error message and returns false. Throws if the request
   * fails.
   */
  async function create(): Promise<boolean> {
    const known = await params.settled().catch(logUnlessShown)
    const request = taskRequest(draft, query, known ?? {})
    const problem = definitionOrApproverProblem(request, query)
    if (problem) {
      toast(problem)
      return false
    }
    try {
      await createBoardTask(request)
      return true
    } catch (error) {
      if (isCancelled(error)) mayExist = true
      else toastFailed('创建任务失败', error)
      throw error
    }
  }

  function submit() {
    if (isReversed(draft)) return toast('截止时间不能小于开始时间')
    void send(create, () => {
      toast('成功创建任务')
      onCreated()
    })
  }

  return { draft, params, source, takeSource, busy, canSend, missing, hint, submit, goBack }
}
