import { readJsonRecord, withoutUnset } from '@/common/json'
import type { RelatedMenuGroup } from './menu'

export interface ButtonRequestMethod {
  h5RequestUrl?: string
  /** "1" GET, "2" POST, "3" POST whose answer is a file. */
  webRequestType?: string
  /** Where the add form posts its after request. */
  webRequestUrl?: string
}

export interface BusinessButton {
  id?: string
  /** The code of what the button does. */
  buttonId: string
  buttonName?: string
  /** Configurable buttons: "1" opens a component, "2" sends a request. Create buttons: "4" checks first. */
  buttonType?: string
  categoryId?: string | null
  /** Only "0" permits a press. */
  forbiddenFlag?: string
  /** "0": the button shows only while `businessExpression` holds. */
  publicFlag?: string | null
  businessExpression?: string | null
  buttonStyleJson?: string | null
  /** JSON text of `ButtonSettings`; for button 3021 a menu's id. */
  buttonArgs?: string | null
  beforeTriggerSwitch?: string
  beforeRequestMethod?: ButtonRequestMethod | null
  bindRequestMethod?: ButtonRequestMethod | null
  afterTriggerSwitch?: string
  /** Create buttons carry "0" for none. */
  afterRequestMethod?: ButtonRequestMethod | '0' | null
  /** The check request of a create button of type "4". */
  requestUri?: string
  /** Set on the buttons that the flow-steps component raises. */
  flowFlag?: boolean
}

export interface ButtonSettings {
  command?: string
  menuId?: string
  componentName?: string
  /** "2": the component opens in a dialog. */
  mAlertType?: string
  getStyleUrl?: string
  shareTitle?: string
  shareDescribe?: string
  shareMsmContent?: string
  shareLogo?: string
  joinDesc?: string
  inviteMenuId?: string
  /** The field that holds a questionnaire's components. */
  menuKey?: string
  /** On style pages: the question before a request, the texts during and after it, and the re-read that follows. */
  tipMessage?: string
  loadingMessage?: string
  successMessage?: string
  refreshList?: unknown
  refreshCommand?: string
  /** The style page on which a share shows the record. */
  styleId?: string
  /** A configurable button hands every other key to its request or component. */
  [key: string]: unknown
}

export interface DetailButtonSet {
  buttonList?: BusinessButton[]
  /** The buttons of edit mode. */
  edit?: BusinessButton[]
  relationGroup?: { relationGroupList?: RelatedMenuGroup[]; fastOperationList?: BusinessButton[] }
  basicButtonList?: BusinessButton[]
  exchangeButtonList?: BusinessButton[]
  reportButtonList?: BusinessButton[]
  analysisButtonList?: BusinessButton[]
}

export interface ListButtonSet {
  /** Of each row. */
  listRecord?: BusinessButton[]
  /** Of the title bar. */
  listRT?: BusinessButton[]
  listBatch?: BusinessButton[]
}

export const NOT_PERMITTED = '没有权限操作该项内容！'

export const isPermitted = (button: BusinessButton) => button.forbiddenFlag === '0'

/** Nothing when the button has no settings, or unreadable ones. */
export const buttonSettings = (button: BusinessButton) =>
  withoutUnset(readJsonRecord<ButtonSettings>(button.buttonArgs))

export const buttonCommand = (button: BusinessButton) => buttonSettings(button)?.command ?? ''
