import { onScopeDispose, readonly, ref } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { toast } from '@/common/ui/toast'
import { useBusy } from '@/common/use/useBusy'
import { isPermitted, NOT_PERMITTED, type BusinessButton } from '@/quorixMobile/foundation/types/button'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { StatusMap } from '../core/statusView'
import type { Action } from './action'
import { menuActions, recordActions, sendingButtons } from './buttonActions'
import { runConfiguredBatch } from './handlers/configurable'
import { editStatus } from './handlers/recordPanels'
import { addChild } from './handlers/relation'
import { openMindMap } from './handlers/task'
import { useActionPanels } from './panels/useActionPanels'
import type { MenuTarget, RecordTarget } from './recordTarget'

/** Carries out the buttons of one view, a detail or a list. `RecordActionPanels` draws what they open. */
export function useRecordActions() {
  const panels = useActionPanels()
  const oneAtATime = useBusy()
  const isSending = ref(false)
  let hasLeft = false
  onScopeDispose(() => (hasLeft = true))

  async function send<Answer>(request: Answer): Promise<Awaited<Answer>> {
    isSending.value = true
    try {
      return await request
    } finally {
      isSending.value = false
    }
  }

  /** Never fails: the user has been told about whatever went wrong. */
  async function run<Target>(action: Action<Target> | undefined, button: BusinessButton, target: Target) {
    const panelAtPress = panels.current.value
    // There is one panel at a time: a late one would take the place of a form that is being filled in.
    const hasMovedOn = () => hasLeft || panels.current.value !== panelAtPress
    const act = async () => action?.({ panels, send, hasMovedOn, button, target })
    await (sendingButtons.includes(button.buttonId) ? oneAtATime.run(act) : act()).catch(alreadyShown)
  }

  const runPermitted: typeof run = async (action, button, target) =>
    isPermitted(button) ? run(action, button, target) : toast(NOT_PERMITTED)

  return {
    /** A request is under way. */
    busy: readonly(isSending),
    panel: panels.current,

    press: (button: BusinessButton, target: RecordTarget) =>
      runPermitted(recordActions[target.place].get(button.buttonId), button, target),
    pressTop: (button: BusinessButton, menu: MenuTarget) =>
      runPermitted(menuActions.get(button.buttonId), button, menu),
    pressBatch: (button: BusinessButton, menu: MenuTarget, rows: readonly BusinessRecord[]) =>
      run((press) => runConfiguredBatch(press, rows), button, menu),

    editStatus: (target: RecordTarget, statusMap: StatusMap) => editStatus(panels, target, statusMap),
    addChild: (target: RecordTarget, menuId: string) => addChild(panels, target, menuId),
    openMindMap,
  }
}

export type RecordActions = ReturnType<typeof useRecordActions>
