import { onScopeDispose, readonly, ref } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import type { BusinessButton } from '../types/button'
import type { Action, ActionTools } from './action'
import { useActionPanels } from './panels/useActionPanels'

/**
 * Runs the actions of one view; `RecordActionPanels` draws what they open. Which action a button has, who may
 * press it, and which presses exclude each other is the view's own rule.
 */
export function useActionRunner() {
  const panels = useActionPanels()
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

  /** Ends when the work does. A failed request ends it quietly, without an outcome: the user has been told. */
  async function attempt<Outcome>(work: (tools: ActionTools) => Outcome | Promise<Outcome>) {
    const panelAtPress = panels.current.value
    // There is one panel at a time: a late one would take the place of a form that is being filled in.
    const hasMovedOn = () => hasLeft || panels.current.value !== panelAtPress
    try {
      return await work({ panels, send, hasMovedOn })
    } catch (error) {
      alreadyShown(error)
      return undefined
    }
  }

  const run = <Target>(action: Action<Target>, button: BusinessButton, target: Target) =>
    attempt((tools) => action({ ...tools, button, target }))

  return {
    /** A request is under way. */
    busy: readonly(isSending),
    panel: panels.current,
    panels,
    run,
    attempt,
  }
}

export type ActionRunner = ReturnType<typeof useActionRunner>
