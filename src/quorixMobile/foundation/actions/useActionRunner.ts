import { onScopeDispose, readonly, ref } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import type { BusinessButton } from '../types/button'
import type { Action, ActionTools } from './action'
import { useActionPanels } from './panels/useActionPanels'

/**
 * Runs the actions of one view's buttons. `RecordActionPanels` renders the pages and dialogs that the actions
 * open. The view itself decides which action a button has, who may press it, and which actions must not run
 * at the same time.
 */
export function useActionRunner() {
  const panels = useActionPanels()
  const isSending = ref(false)
  let hasLeft = false
  onScopeDispose(() => (hasLeft = true))

  async function busyWhile<Answer>(request: Answer): Promise<Awaited<Answer>> {
    isSending.value = true
    try {
      return await request
    } finally {
      isSending.value = false
    }
  }

  /**
   * Runs `work` and waits until it has ended. If a request fails, the user sees the error message, and
   * `attempt` resolves with undefined. Use `attempt` instead of `run` if there is no `BusinessButton`, for
   * example after a tap on a row.
   */
  async function attempt<Outcome>(work: (tools: ActionTools) => Outcome | Promise<Outcome>) {
    const panelAtPress = panels.current.value
    // True if the user has left the view or opened another panel (a page, dialog or sheet). A slow action
    // must then not open its own panel. It could replace a form that the user is filling in.
    const hasMovedOn = () => hasLeft || panels.current.value !== panelAtPress
    try {
      return await work({ panels, busyWhile, hasMovedOn })
    } catch (error) {
      logUnlessShown(error)
      return undefined
    }
  }

  const run = <Target>(action: Action<Target>, button: BusinessButton, target: Target) =>
    attempt((tools) => action({ ...tools, button, target }))

  return {
    /** True while a request is pending. */
    busy: readonly(isSending),
    panel: panels.current,
    panels,
    run,
    attempt,
  }
}

export type ActionRunner = ReturnType<typeof useActionRunner>
