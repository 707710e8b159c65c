import { toast } from '@/common/ui/toast'
import { useBusy } from '@/common/use/useBusy'
import { runConfiguredBatch } from '@/quorixMobile/foundation/actions/handlers/configurableBatch'
import { openMindMap } from '@/quorixMobile/foundation/actions/handlers/task'
import type { MenuTarget, RecordTarget } from '@/quorixMobile/foundation/actions/recordTarget'
import { useActionRunner } from '@/quorixMobile/foundation/actions/useActionRunner'
import { isPermitted, NOT_PERMITTED, type BusinessButton } from '@/quorixMobile/foundation/types/button'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { StatusMap } from '../core/statusView'
import { menuActions, recordActions } from './buttonActions'
import type { ButtonEntry } from './buttonEntry'
import type { EditableTarget } from './editableTarget'
import { editStatus } from './handlers/recordPanels'
import { addChild, bindBusiness, type BindableMenu } from './handlers/relation'

/**
 * Runs the actions of all buttons in one view, such as a detail page or a list. The view must also contain
 * `RecordActionPanels`, which renders the panels that the actions open.
 */
export function useRecordActions() {
  const runner = useActionRunner()
  const { busy, panel, panels } = runner
  const waiting = useBusy()

  async function run<Target>(
    entry: Pick<ButtonEntry<Target>, 'action' | 'oneAtATime'> | undefined,
    button: BusinessButton,
    target: Target,
  ) {
    if (!isPermitted(button)) return toast(NOT_PERMITTED)
    if (!entry) return
    const act = () => runner.run(entry.action, button, target)
    await (entry.oneAtATime ? waiting.run(act) : act())
  }

  return {
    busy,
    panel,

    press: (button: BusinessButton, target: EditableTarget) =>
      run(recordActions.get(button.buttonId), button, target),
    pressTop: (button: BusinessButton, menu: MenuTarget) =>
      run(menuActions.get(button.buttonId), button, menu),
    pressBatch: (
      button: BusinessButton,
      menu: MenuTarget,
      rows: readonly BusinessRecord[],
      missingCount?: number,
    ) =>
      run(
        { action: (press) => runConfiguredBatch(press, rows, missingCount), oneAtATime: true },
        button,
        menu,
      ),

    editStatus: (target: RecordTarget, statusMap: StatusMap) => editStatus(panels, target, statusMap),
    addChild: (target: RecordTarget, menuId: string) => addChild(panels, target, menuId),
    bindBusiness: (target: RecordTarget, menu: BindableMenu) => bindBusiness(panels, target, menu),
    openMindMap,
  }
}

export type RecordActions = ReturnType<typeof useRecordActions>
