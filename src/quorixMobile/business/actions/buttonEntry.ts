import type { Action } from '@/quorixMobile/foundation/actions/action'
import type { EditableTarget } from './editableTarget'

/** A button id and the action that this button runs. */
export interface ButtonEntry<Target = EditableTarget> {
  id: string
  action: Action<Target>
  /**
   * Set for actions that wait for the server. While one of them is running, the others in the same view do nothing.
   */
  oneAtATime?: true
}
