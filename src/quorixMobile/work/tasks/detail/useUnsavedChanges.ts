import { computed, shallowReactive, shallowRef } from 'vue'
import type { TaskUpload } from './files/taskUpload'
import type { AutoSavedTitle } from './useAutoSavedTitle'

/** Knows which changes of the task would be lost if the page closed now. */
export function useUnsavedChanges(title: AutoSavedTitle) {
  /**
   * The files that are being added to the task. They are not stored in the task itself, because a refresh may
   * replace that object at any time.
   */
  const uploads = shallowRef<TaskUpload[]>([])
  /** The changes that are being saved. Each promise resolves with whether the change was saved. */
  const pendingSaves = shallowReactive(new Set<Promise<boolean>>())

  const isUnsaved = computed(() => title.isUnsaved.value || pendingSaves.size > 0 || uploads.value.length > 0)

  /**
   * Makes the page wait for a change before it closes. Call this if the change needs several requests, one
   * after the other. If the page closed earlier, the later requests would never be sent. If the change could not be
   * saved, `save` must reject.
   */
  function keepPageOpenUntilSaved(save: Promise<void>): Promise<void> {
    const isSaved = save.then(
      () => true,
      () => false,
    )
    pendingSaves.add(isSaved)
    return save.finally(() => pendingSaves.delete(isSaved))
  }

  return { uploads, pendingSaves, isUnsaved, keepPageOpenUntilSaved }
}
