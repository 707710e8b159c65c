import type { NavBarItem, NavBarPageConfig } from '../types/native'
import { ignoreSecondTap } from '../ui/ignoreSecondTap'
import { withChannel } from './channel'
import type { CustomKey, CustomKeys, OnAnswer, PageHandlers, ShellRequests } from './protocol'

const ignoreAnswer = () => {}

/**
 * Operations that keep the user on the current page. Every other operation opens another screen and ignores a
 * second tap (see `opens`).
 */
const STAYS_ON_THE_PAGE: readonly CustomKey[] = [
  'setStorage',
  'getStorage',
  'clearStorage',
  'backManager',
  'dynamicConfig',
  'getContacts',
  'getAddressBookData',
  'openCamera',
  'shake',
  'example',
  'print',
]

const calls =
  <Name extends keyof ShellRequests>(name: Name) =>
  (payload: ShellRequests[Name], onAnswer?: OnAnswer) =>
    withChannel((channel) => channel.callHandler(name, payload, onAnswer))

/**
 * Returns a function that asks the shell to open another screen. The current page stays visible until the new
 * screen has opened, so the user may tap again. A second tap is ignored, because it would open the screen
 * twice.
 */
const opens =
  <Name extends keyof ShellRequests>(name: Name) =>
  (payload: ShellRequests[Name], onAnswer?: OnAnswer) => {
    ignoreSecondTap()
    calls(name)(payload, onAnswer)
  }

const registers =
  <Name extends keyof PageHandlers>(name: Name) =>
  (handler: (value: PageHandlers[Name]) => void) =>
    withChannel((channel) => channel.registerHandler(name, handler))

const navBarItem =
  (look: 'imgStr' | 'wordStr') =>
  (keyValue: string, text: string, targetType?: string, targetJumpUrl?: string, upRightFlag?: string) =>
    ({ keyValue, [look]: text, targetType, targetJumpUrl, upRightFlag }) as NavBarItem

/**
 * The object through which pages talk to the native app. Never rename its members: administrators' scripts
 * call them by name.
 */
export const VARovaru = {
  setupWebViewJavascriptBridge: withChannel,

  pushNextPage: opens('gonextcontain'),
  backToNativeController: (result?: ShellRequests['back']) => opens('back')(result, ignoreAnswer),
  pushToNativePage: opens('goToNativePage'),
  pushTaskDetailPage: opens('goTaskDetail'),
  jumpToOrganization: opens('jumpOrganization'),
  getUserInfoFromNative: (onAnswer: OnAnswer) => calls('userInfo')('', onAnswer),
  chatWithNativeMethod: opens('chatWithNativeKey'),
  createBusinessTaskWithNativeMethod: opens('createBusinessTaskWithNativeKey'),
  jumpChatPageMethod: opens('jumpChatPageMethod'),
  jumpNativeAttendApplicationMethod: opens('jumpAttendApplicationNativeKey'),
  nativeDownLoadPageMethod: (request: ShellRequests['downLoadPageMethod']) =>
    opens('downLoadPageMethod')(request, ignoreAnswer),
  openFileOrPickFromNative: opens('openFileOrPicture'),
  openDatePickerFromNative: opens('openDatePicker'),
  openAlertFromNative: calls('alertMsg'),
  reloadWebviewFromNative: (request?: ShellRequests['reload'], onAnswer?: OnAnswer) =>
    calls('reload')(request, onAnswer),
  didFinishLoadWebviewToNative: calls('didFinishLoad'),
  setNativeExpandStyleMethod: calls('setExpandStyle'),
  getRecordFromNative: opens('recordMethod'),
  /** Tells the native app to remove its own loading view, which covers the page until the first call. */
  successLoadPageMethod: () => calls('successLoadPageMethod')({}, ignoreAnswer),
  hiddenKeyboard: () => calls('hiddenKeyboard')({}, ignoreAnswer),
  setupNavigationItems: (titleStr: string, left?: NavBarItem[] | null, right?: NavBarItem[] | null) =>
    calls('stpUI')({ titleStr, leftItems: left ?? [], rightItems: right ?? [] }, ignoreAnswer),
  performNativeMethodWithCustomKey: <Key extends CustomKey>(
    type?: Key,
    params?: CustomKeys[Key],
    onAnswer?: OnAnswer,
  ) => {
    const operation = type ?? 'print'
    const call = STAYS_ON_THE_PAGE.includes(operation) ? calls : opens
    call('myNativeCustomKey')({ ...params, type: operation }, onAnswer)
  },

  // The shell keeps one handler for each name: registering again replaces the earlier handler.
  bridgeRegisterHanlder: registers('btnClickCall'),
  keyboardWillShowMethod: registers('keyBoardWillShow'),
  keyboardWillHiddenMethod: registers('keyBoardWillHidden'),
  pageWillReloadMethod: registers('refreshH5Method'),
  abc: registers('abc'),
  closeMediaMethod: registers('closeMedia'),

  /**
   * Returns a parameter of the page address, from the part before the "#". A "+" is not read as a space,
   * because values may be base64.
   */
  getUrlParam: (name: string) => new URLSearchParams(location.search.replace(/\+/g, '%2B')).get(name),
  getTotalTargetInfo: (..._values: unknown[]) => {},
  getControllerConfigureInfo: (
    titleStr: string,
    normalImg?: string,
    selectedImg?: string,
    targetType?: string,
    targetJumpUrl?: string,
    canClickFlag?: string,
    jumpController?: string,
    topLeftNav?: NavBarItem[],
    topRightNav?: NavBarItem[],
  ): NavBarPageConfig => ({
    titleStr,
    normalImg,
    selectedImg,
    targetType,
    targetJumpUrl,
    canClickFlag,
    jumpController,
    topLeftNav,
    topRightNav,
  }),
  getNavigationItemImgConfigure: navBarItem('imgStr'),
  getNavigationItemWordConfigure: navBarItem('wordStr'),
}
