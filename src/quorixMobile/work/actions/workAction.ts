import type { ActionTools } from '@/quorixMobile/foundation/actions/action'
import type { WorkRef } from '../core/workRef'

/**
 * What an action gets besides the work item: the tools of all record actions, and two functions that update
 * the list.
 */
export interface WorkTools extends ActionTools {
  /** Reloads the list after the action has changed something. */
  reload(this: void): void
  /**
   * Like `reload`, but for changes in a detail panel over the list: the user should return to the same place
   * in the list.
   */
  refresh(this: void): void
}

/** An action on one work item, for example opening it or changing its status. */
export type WorkAction = (work: WorkRef, tools: WorkTools) => void | Promise<void>
