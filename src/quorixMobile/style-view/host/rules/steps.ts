// The steps to which a callback of a style page can lead, such as opening a page or a popup.
import type { NativePageRequest, NextPageRequest } from '@/common/types/pages'
import type { ObjectParam } from '../../core/types'
import type { ButtonClick, ScriptCall } from './payloads'

export type Popup =
  | { name: 'PopupCompents'; componentName?: string; params?: ObjectParam }
  | { name: 'PopupPage' | 'PopupDetailsPage'; styleId: string; params: ObjectParam }
  | { name: 'PopupUnitAdd'; menuId: string; parentBusinessId?: string }
  | { name: 'PopupUnitDetails'; reference: ObjectParam }

export type Step =
  /** Opens a route of this module in a new web view. */
  | { kind: 'page'; route: string; options?: NextPageRequest }
  /** Opens a web address, a route of any web module, or a native page by its path. */
  | { kind: 'pushNextPage'; request: NextPageRequest }
  /** Opens a native page by its number (one of `codes/nativePage.ts`). */
  | { kind: 'native'; request: NativePageRequest }
  | { kind: 'popup'; popup: Popup }
  | { kind: 'toast'; text: string }
  /**
   * `close` closes the web view. `back` tells the component around the style page that the user wants to go
   * back. That component then decides what to close, for example only a popup.
   */
  | { kind: 'close' }
  | { kind: 'back' }
  | { kind: 'callParentEvents'; call: ScriptCall }
  | { kind: 'ownRecord'; menuId: string; jumpType?: string }
  | { kind: 'onlineService' | 'phoneService'; enterpriseId: string }
  | { kind: 'share'; styleId?: string }
  | { kind: 'shareMenu'; menuId: string }
  | { kind: 'button'; click: ButtonClick }

/** The page on which the user has tapped. */
export interface Origin {
  objectParam: ObjectParam & { enterpriseId: string }
  /** The name of the user's own unit. */
  enterpriseName?: string
  /**
   * True if the page definition is not trusted (see `trustDefinition`), for example because it was stored in a
   * record. Any member may have written its links, so they must not get the user's token.
   */
  isUntrusted?: boolean
}

export const NOT_ON_PHONES = '移动端功能暂未开放，敬请期待'

export const popup = (opened: Popup): Step => ({ kind: 'popup', popup: opened })
export const native = (request: NativePageRequest): Step => ({ kind: 'native', request })
