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
  /** The labels that the user has selected, while they are being saved. Undefined if everything is saved. */
  const unsaved = shallowRef<TaskLabel[]>()
  /** The labels that the user sees. */
  const selected = computed(() => unsaved.value ?? info.value.taskLabelList ?? [])
  const isAttached = ({ labelId }: TaskLabel) => selected.value.some((label) => label.labelId === labelId)

  /**
   * Saves the selected labels. Each request contains all of them. If the user changes the selection during a request,
   * the new selection is sent afterwards. So an old selection cannot overwrite a newer one. Throws if the last
   * selection could not be saved. The task then has the labels that were saved last. `save` is called with the
   * selection before the user's tap.
   */
  async function save(lastSaved: TaskLabel[]) {
    let request: Promise<unknown> | undefined
    // Each tap on a label creates a new list. So if the lists are not the same object, there is something to send.
    while (unsaved.value && unsaved.value !== lastSaved) {
      const sent = unsaved.value
      request = addTaskLabelBatch({ taskId, labelList: sent.map(({ labelId }) => labelId) })
      try {
        await request
        lastSaved = sent
      } catch {
        // Selects the saved labels again, unless the user has changed the selection meanwhile. This ends the loop.
        if (unsaved.value === sent) unsaved.value = lastSaved
      }
    }
    change({ taskLabelList: lastSaved })
    unsaved.value = undefined
    // Throws if the last request has failed.
    await request
  }

  function toggle(label: TaskLabel) {
    const before = selected.value
    const isSaving = unsaved.value !== undefined
    unsaved.value = isAttached(label) ? without(before, label) : [...before, label]
    if (!isSaving) keepPageOpenUntilSaved(save(before)).catch(logUnlessShown)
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
