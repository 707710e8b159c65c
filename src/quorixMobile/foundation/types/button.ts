import { readJsonRecord, withoutUnset } from '@/common/json'
import type { RelatedMenuGroup } from './menu'

export interface ButtonRequestMethod {
  h5RequestUrl?: string
  /** "1": GET, "2": POST, "3": POST with a file as response. */
  webRequestType?: string
  /** The URL to which the add form sends its request after a save. */
  webRequestUrl?: string
}

export interface BusinessButton {
  id?: string
  /** The code of the button's action, for example "1002" for editing a record. */
  buttonId: string
  buttonName?: string
  /**
   * For configured buttons: "1" opens a component, "2" sends a request. For buttons of an add form: "4" sends
   * the check `requestUri` before the save.
   */
  buttonType?: string
  categoryId?: string | null
  /** Users may press the button only if this is "0". */
  forbiddenFlag?: string
  /** "0": the button is only visible if `businessExpression` is true. */
  publicFlag?: string | null
  businessExpression?: string | null
  buttonStyleJson?: string | null
  /** JSON text of `ButtonSettings`. For button 3021, this is the id of a menu. */
  buttonArgs?: string | null
  beforeTriggerSwitch?: string
  beforeRequestMethod?: ButtonRequestMethod | null
  bindRequestMethod?: ButtonRequestMethod | null
  afterTriggerSwitch?: string
  /** For buttons of an add form, "0" means that there is no such request. */
  afterRequestMethod?: ButtonRequestMethod | '0' | null
  /** The URL for the check before the save. Only for add-form buttons of type "4". */
  requestUri?: string
  /** True if the button was pressed in the flow-steps component. */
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
  /** The key of the field that contains the components of a questionnaire. */
  menuKey?: string
  /**
   * The next five settings are only for buttons on style pages: the question before the request, the texts
   * while it is pending and after it has succeeded, and what is reloaded afterwards.
   */
  tipMessage?: string
  loadingMessage?: string
  successMessage?: string
  refreshList?: unknown
  refreshCommand?: string
  /** The id of the style page that displays a shared record. */
  styleId?: string
  /** A configured button passes all other settings to its request or component. */
  [key: string]: unknown
}

export interface DetailButtonSet {
  buttonList?: BusinessButton[]
  /** The buttons that are visible while the record is being edited. */
  edit?: BusinessButton[]
  relationGroup?: { relationGroupList?: RelatedMenuGroup[]; fastOperationList?: BusinessButton[] }
  basicButtonList?: BusinessButton[]
  exchangeButtonList?: BusinessButton[]
  reportButtonList?: BusinessButton[]
  analysisButtonList?: BusinessButton[]
}

export interface ListButtonSet {
  /** The buttons of each row. */
  listRecord?: BusinessButton[]
  /** The buttons in the title bar. */
  listRT?: BusinessButton[]
  listBatch?: BusinessButton[]
}

export const NOT_PERMITTED = '没有权限操作该项内容！'

export const isPermitted = (button: BusinessButton) => button.forbiddenFlag === '0'

/** Returns the settings of a button. Returns undefined if it has no settings or if they are unreadable. */
export const buttonSettings = (button: BusinessButton) =>
  withoutUnset(readJsonRecord<ButtonSettings>(button.buttonArgs))

export const buttonCommand = (button: BusinessButton) => buttonSettings(button)?.command ?? ''
