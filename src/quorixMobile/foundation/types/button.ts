import { readJsonRecord, withoutNullFields } from '@/common/json'
import type { RelatedMenuGroup } from './menu'

export interface ButtonRequestMethod {
  h5RequestUrl?: string
  /** "1": GET, "2": POST, "3": POST that downloads a file. */
  webRequestType?: string
  /** The URL of the request that an add form sends after a save. */
  webRequestUrl?: string
}

export interface BusinessButton {
  id?: string
  /** The code of the button's action, for example "1002" for editing a record. */
  buttonId: string
  buttonName?: string
  /**
   * What the button does. "1": opens a component that an administrator has chosen. "2": sends a request that
   * an administrator has configured.
   * "4" is only for buttons of an add form: the server checks the form before the save (see `requestUri`).
   */
  buttonType?: string
  categoryId?: string | null
  /** "0": the user may press the button. With any other value, the user has no permission. */
  forbiddenFlag?: string
  /** "0": the button is only visible if `businessExpression` is true. */
  publicFlag?: string | null
  businessExpression?: string | null
  buttonStyleJson?: string | null
  /** For button 3021, the id of a menu. For all other buttons, JSON text of `ButtonSettings`. */
  buttonArgs?: string | null
  beforeTriggerSwitch?: string
  beforeRequestMethod?: ButtonRequestMethod | null
  bindRequestMethod?: ButtonRequestMethod | null
  afterTriggerSwitch?: string
  /**
   * The request after the button's action. For buttons of an add form, "0" means that there is no such
   * request.
   */
  afterRequestMethod?: ButtonRequestMethod | '0' | null
  /**
   * The URL at which the server checks the form before the save. Only for buttons of an add form with
   * `buttonType` "4".
   */
  requestUri?: string
  /**
   * True if the user has pressed the button in the list of flow steps. A flow is the sequence of tasks of a
   * record.
   */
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
  /** The key of the field that contains the questionnaire. */
  menuKey?: string
  /**
   * Only for buttons on style pages. The user must first confirm the question `tipMessage`. `loadingMessage`
   * is shown while the request is pending, and `successMessage` after success. `refreshList` and
   * `refreshCommand` decide what is reloaded afterwards.
   */
  tipMessage?: string
  loadingMessage?: string
  successMessage?: string
  refreshList?: unknown
  refreshCommand?: string
  /** The id of the style page on which the recipient sees a shared record. */
  styleId?: string
  /** All other settings are parameters for the request or the component of the button. */
  [key: string]: unknown
}

export interface DetailButtonSet {
  buttonList?: BusinessButton[]
  /** The buttons that are visible while the user edits the record. */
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
export const buttonSettings = (button: BusinessButton): ButtonSettings | undefined =>
  withoutNullFields(readJsonRecord<ButtonSettings>(button.buttonArgs))

export const buttonCommand = (button: BusinessButton): string => buttonSettings(button)?.command ?? ''
