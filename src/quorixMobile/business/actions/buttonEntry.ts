import type { Action } from '@/quorixMobile/foundation/actions/action'
import type { EditableTarget } from './editableTarget'

/** What a button id does. */
export interface ButtonEntry<Target = EditableTarget> {
  id: string
  action: Action<Target>
  /** It waits for the server. While one such button is at work, none of them takes a press. */
  sends?: true
}
