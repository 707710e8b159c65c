// What a callback can lead to.
import type { NativePageRequest, NextPageRequest } from '@/common/types/pages'
import type { ObjectParam } from '../../core/types'
import type { ButtonClick, ScriptCall } from './payloads'

export type Popup =
  | { name: 'PopupCompents'; componentName?: string; params?: ObjectParam }
  | { name: 'PopupPage' | 'PopupDetailsPage'; styleId: string; params: ObjectParam }
  | { name: 'PopupUnitAdd'; menuId: string; parentBusinessId?: string }
  | { name: 'PopupUnitDetails'; reference: ObjectParam }

export type Step =
  /** A route of this module in a new web view. `refreshModel` is read again when that page reports a save. */
  | { kind: 'page'; route: string; options?: NextPageRequest; refreshModel?: string }
  | { kind: 'elsewhere'; request: NextPageRequest }
  | { kind: 'native'; request: NativePageRequest }
  | { kind: 'popup'; popup: Popup }
  | { kind: 'toast'; text: string }
  /** Closes the web view, whereas `back` leaves that to the screen around the host. */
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
  /** Of the user's own unit. */
  enterpriseName?: string
  /** Its definition travelled inside a record, so any member may have written its links. */
  isFromRecord?: boolean
}

export const NOT_ON_PHONES = '移动端功能暂未开放，敬请期待'

export const popup = (opened: Popup): Step => ({ kind: 'popup', popup: opened })
export const native = (request: NativePageRequest): Step => ({ kind: 'native', request })
