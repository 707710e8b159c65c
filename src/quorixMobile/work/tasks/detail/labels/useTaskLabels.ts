import { alreadyShown } from '@/common/http/failure'
import { useWholeList } from '@/common/use/useWholeList'
import { addTaskLabelBatch, getMyTaskLabelList } from '@/quorixMobile/foundation/api/taskApi'
import type { TaskLabel } from '@/quorixMobile/foundation/types/task'
import type { TaskState } from '../useTask'

const without = (labels: TaskLabel[], { labelId }: TaskLabel) =>
  labels.filter((label) => label.labelId !== labelId)

/** The user's labels, and which of them the task has. */
export function useTaskLabels({ info, taskId, change }: TaskState) {
  const own = useWholeList(getMyTaskLabelList)
  const attached = () => info.value.taskLabelList ?? []
  const isAttached = ({ labelId }: TaskLabel) => attached().some((label) => label.labelId === labelId)

  const show = (taskLabelList: TaskLabel[]) => change({ taskLabelList })
  let wanted: TaskLabel[] = []
  let isSending = false

  /** Each request holds the whole set: they go out one after the other, and the last that was wanted is the last sent. */
  async function sendUntilSettled(confirmed: TaskLabel[]) {
    isSending = true
    while (wanted !== confirmed) {
      const sent = wanted
      try {
        await addTaskLabelBatch({ taskId, labelList: sent.map(({ labelId }) => labelId) })
        confirmed = sent
      } catch (error) {
        alreadyShown(error)
        if (wanted === sent) wanted = confirmed
      }
    }
    isSending = false
    // A refresh may have brought the old set meanwhile.
    show(confirmed)
  }

  function toggle(label: TaskLabel) {
    // While a set travels, a refresh may show an older one.
    const before = isSending ? wanted : attached()
    const others = without(before, label)
    wanted = isAttached(label) ? others : [...others, label]
    show(wanted)
    if (!isSending) void sendUntilSettled(before)
  }

  /** After a save in the editor. The task keeps the old name and colour until it is loaded again. */
  function keep(saved: TaskLabel) {
    const isKnown = own.rows.value.some(({ labelId }) => labelId === saved.labelId)
    own.rows.value = isKnown
      ? own.rows.value.map((label) => (label.labelId === saved.labelId ? saved : label))
      : [saved, ...own.rows.value]
  }

  return { own, isAttached, toggle, keep }
}

export type TaskLabels = ReturnType<typeof useTaskLabels>
