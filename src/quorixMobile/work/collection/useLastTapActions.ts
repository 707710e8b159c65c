import { chatAbout } from '../actions/chat'
import { ifRecordExists, openInPanelOrApp } from '../actions/openWork'
import { createTaskOn } from '../actions/related'
import { useWorkItemActions, type WorkActionOptions } from '../actions/useWorkItemActions'
import type { WorkAction } from '../actions/workAction'
import type { WorkRef } from '../core/workRef'

const LAST_TAP_PAUSE_MS = 500

const createTaskOnRecord = ifRecordExists(createTaskOn)

interface LastTapOptions extends WorkActionOptions {
  /** The action for a tap on a row. By default, records and targets open in a panel over the list. */
  opens?: WorkAction
}

/**
 * The actions for the lists of the work collection. `open`, `chat` and `createTask` wait half a second for further
 * taps. If the user quickly taps two rows, only the second one opens. Without the pause, the first one would already be
 * open.
 */
export function useLastTapActions({ opens = openInPanelOrApp, ...options }: LastTapOptions = {}) {
  const actions = useWorkItemActions(options)

  function afterLastTap(action: WorkAction) {
    // Created once and not at each tap, because `run` recognises further taps by the function.
    const actLate: WorkAction = async (work, tools) => {
      await new Promise((resolve) => setTimeout(resolve, LAST_TAP_PAUSE_MS))
      // True after a further tap, and if a panel was opened during the pause.
      if (!tools.hasMovedOn()) await action(work, tools)
    }
    return (work: WorkRef) => actions.run(actLate, work)
  }

  return {
    ...actions,
    open: afterLastTap(opens),
    chat: afterLastTap(chatAbout),
    createTask: afterLastTap((work, tools) =>
      work.kind === 'record' ? createTaskOnRecord(work, tools) : createTaskOn(work, tools),
    ),
  }
}
