import { lazyView } from '@/common/ui/lazy/lazyView'
import type { ActionPanels } from '@/quorixMobile/foundation/actions/panels/useActionPanels'
import { reloadWhenIndexed } from '@/quorixMobile/foundation/records/reloadWhenIndexed'
import type { Collection } from './useCollection'

const AddFlow = lazyView(() => import('../shared/add/AddFlow.vue'))
const TargetLabelManager = lazyView(() => import('../shared/labels/TargetLabelManager.vue'))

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
  const showNewWork = reloadWhenIndexed(list.reload)

  const addWork = () =>
    panels.open({
      component: AddFlow,
      props: (close) => ({
        build: 'collection',
        assembleParams: settings.assembleParams,
        // `useAddFlow` has already waited for 800 ms, because the server needs longer to add a task to the collection.
        crateTaskAfter: showNewWork,
        onSave: showNewWork,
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
