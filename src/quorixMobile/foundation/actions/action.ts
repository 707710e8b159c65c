import { confirmDialog } from '@/common/ui/dialog'
import type { BusinessButton } from '../types/button'
import type { ActionPanels } from './panels/useActionPanels'
import type { RecordTarget } from './recordTarget'

/**
 * The object that an action receives. An action is the function that runs when the user presses a button. The
 * object contains the button, the record or menu that the action is about, and the tools of
 * `useActionRunner`.
 */
export interface Press<Target = RecordTarget> {
  button: BusinessButton
  target: Target
  panels: ActionPanels
  /** Waits for a request that was already sent, and shows the busy sign meanwhile. */
  busyWhile<Answer>(this: void, request: Answer): Promise<Awaited<Answer>>
  /**
   * Returns true if the user has left the view or opened another panel (a page, dialog or sheet) since
   * pressing the button. The action should then not open anything.
   */
  hasMovedOn(this: void): boolean
}

export type ActionTools = Omit<Press, 'button' | 'target'>

export type Action<Target = RecordTarget> = (press: Press<Target>) => void | Promise<void>

export const MISCONFIGURED = '配置错误请联系管理员'

export const confirmAction = (message: string): Promise<boolean> => confirmDialog({ title: '提示', message })
