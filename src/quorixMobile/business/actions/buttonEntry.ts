import type { Action } from '@/quorixMobile/foundation/actions/action'
import type { EditableTarget } from './editableTarget'

/** A button id and the action that this button runs. */
export interface ButtonEntry<Target = EditableTarget> {
  id: string
  action: Action<Target>
  /**
   * If set, the action waits for the server. While it is running, all buttons with `sends` in the same view
   * do nothing.
   */
  sends?: true
}
