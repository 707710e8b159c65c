import { confirmDialog } from '@/common/ui/dialog'
import type { BusinessButton } from '../types/button'
import type { ActionPanels } from './panels/useActionPanels'
import type { RecordTarget } from './recordTarget'

/** What an action is given: the button, what it acts on, and the dispatcher's tools. */
export interface Press<Target = RecordTarget> {
  button: BusinessButton
  target: Target
  panels: ActionPanels
  /** Shows the view as busy while a request runs. */
  send<Answer>(this: void, request: Answer): Promise<Awaited<Answer>>
  /** Whether the user has left the view or opened another panel since the press: nothing more should open then. */
  hasMovedOn(this: void): boolean
}

export type ActionTools = Omit<Press, 'button' | 'target'>

export type Action<Target = RecordTarget> = (press: Press<Target>) => void | Promise<void>

export const MISCONFIGURED = '配置错误请联系管理员'

export const confirmAction = (message: string) => confirmDialog({ title: '提示', message })
