import { computed, shallowRef } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useWholeList } from '@/common/use/useWholeList'
import { addTaskLabelBatch, getMyTaskLabelList } from '@/quorixMobile/foundation/api/taskApi'
import type { TaskLabel } from '@/quorixMobile/foundation/types/task'
import type { TaskState } from '../useTask'

const without = (labels: TaskLabel[], { labelId }: TaskLabel) =>
  labels.filter((label) => label.labelId !== labelId)

/** The labels that the user has created, and which of them the task has. */
export function useTaskLabels({ info, taskId, change, keepPageOpenUntilSaved }: TaskState) {
  const own = useWholeList(getMyTaskLabelList)
  /** The labels that the user has selected, while they are being saved. Undefined if no request is pending. */
  const unsaved = shallowRef<TaskLabel[]>()
  /** The labels that the user sees. */
  const selected = computed(() => unsaved.value ?? info.value.taskLabelList ?? [])
  const isAttached = ({ labelId }: TaskLabel) => selected.value.some((label) => label.labelId === labelId)

  async function save(labels: TaskLabel[]) {
    // The user has tapped another label meanwhile. The request for that tap will contain all selected labels.
    if (unsaved.value !== labels) return
    try {
      await addTaskLabelBatch({ taskId, labelList: labels.map(({ labelId }) => labelId) })
      change({ taskLabelList: labels })
    } finally {
      if (unsaved.value === labels) unsaved.value = undefined
    }
  }

  /** Resolves when the requests for all earlier taps have ended. */
  let earlierSaves: Promise<unknown> = Promise.resolve()

  /** Selects or deselects a label, and saves the selection. If that fails, the page shows the saved labels again. */
  function toggle(label: TaskLabel) {
    const labels = isAttached(label) ? without(selected.value, label) : [...selected.value, label]
    unsaved.value = labels
    // Sends one request after the other. Otherwise an old selection could overwrite a newer one.
    const saving = earlierSaves.then(() => save(labels))
    earlierSaves = keepPageOpenUntilSaved(saving).catch(logUnlessShown)
  }

  /**
   * Updates the list of the user's labels after a label was saved in the editor. The task still shows the old
   * name and colour until it is reloaded.
   */
  function keep(saved: TaskLabel) {
    const isKnown = own.rows.value.some(({ labelId }) => labelId === saved.labelId)
    own.rows.value = isKnown
      ? own.rows.value.map((label) => (label.labelId === saved.labelId ? saved : label))
      : [saved, ...own.rows.value]
  }

  return { own, selected, isAttached, toggle, keep }
}

export type TaskLabels = ReturnType<typeof useTaskLabels>
