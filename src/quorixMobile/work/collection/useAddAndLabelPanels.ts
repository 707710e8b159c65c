import { onScopeDispose } from 'vue'
import { lazyView } from '@/common/ui/lazy/lazyView'
import type { ActionPanels } from '@/quorixMobile/foundation/actions/panels/useActionPanels'
import type { Collection } from './useCollection'

const AddFlow = lazyView(() => import('../shared/add/AddFlow.vue'))
const TargetLabelManager = lazyView(() => import('../shared/labels/TargetLabelManager.vue'))

/**
 * How long to wait before the list is reloaded after a task was created in the native app. The server needs
 * this time to add the task to the work collection.
 * This pause comes after the 800 ms in `useAddFlow`. So the list is reloaded 1.6 seconds after the user has
 * returned from the native app.
 */
const NEW_TASK_PAUSE_MS = 800

interface PanelSettings {
  assembleParams?: object
  openPickPage?: () => void
}

/** Opens the panels of the work collection page in which the user adds work and manages labels. */
export function useAddAndLabelPanels(
  { list, labels }: Collection,
  panels: ActionPanels,
  settings: PanelSettings,
): { addWork: () => void; manageLabels: () => void } {
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))

  function crateTaskAfter() {
    clearTimeout(timer)
    timer = setTimeout(() => void list.reload(), NEW_TASK_PAUSE_MS)
  }

  const addWork = () =>
    panels.open({
      component: AddFlow,
      props: (close) => ({
        build: 'collection',
        assembleParams: settings.assembleParams,
        crateTaskAfter,
        onSave: list.reload,
        onClose: close,
      }),
    })

  const manageLabels = () =>
    panels.open({
      component: TargetLabelManager,
      props: (close) => ({ tabs: labels, onCopyListToLabel: settings.openPickPage, onCancel: close }),
    })

  return { addWork, manageLabels }
}
