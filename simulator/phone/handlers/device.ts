import { toast } from '@/common/ui/toast'
import { isCameraTest, pushFrames } from '../../camera/pushFrames'
import { phoneContacts } from '../../data/addressBook'
import { position } from '../../data/phoneRecords'
import CameraScreen from '../screens/CameraScreen.vue'
import ChoiceSheet from '../screens/ChoiceSheet.vue'
import ContactPicker from '../screens/ContactPicker.vue'
import DateSheet from '../screens/DateSheet.vue'
import { voiceBase64 } from '../screens/sampleMedia'
import { controls } from '../shell/controls'
import { hideKeyboard } from '../shell/keyboard'
import { loginInfoFor } from '../shell/session'
import { settings } from '../shell/settings'
import { showScreen } from '../shell/stack'
import type { Answer, CustomKeyHandlers, Handlers } from './types'

const LATE_POSITION_MS = 4000

/**
 * Sends the user's choice to the page. If the user closes a picker without choosing anything, the page gets
 * no response.
 */
const unlessCancelled = (answer: Answer) => (choice: unknown) => choice !== undefined && answer(choice)

function contacts() {
  const { contactCount } = settings.value
  return contactCount ? phoneContacts(contactCount) : undefined
}

/** For calls that do nothing in the simulator. They are only visible in the log of calls. */
const noteOnly = () => {}

function play(voiceData: string, onEnd: () => void) {
  const audio = new Audio(`data:audio/wav;base64,${voiceData}`)
  audio.addEventListener('ended', onEnd)
  audio.play().catch(onEnd)
}

export const deviceHandlers = {
  openDatePicker: ({ title }, answer) => showScreen(DateSheet, { title }, unlessCancelled(answer)),

  async jumpOrganization(request, answer, view) {
    const enterpriseId = (await loginInfoFor(view))?.enterpriseId
    const directory = await controls.directory(enterpriseId)
    showScreen(ContactPicker, { request, directory }, unlessCancelled(answer))
  },

  recordMethod(request, answer) {
    if (request) return play(request.voiceData, () => answer())
    showScreen<string>(ChoiceSheet, { title: '录音', outcomes: { 完成录音: voiceBase64() } }, (data) =>
      answer({ restult: data ? '1' : '0', data, second: data ? 1 : 0 }),
    )
  },

  setExpandStyle({ type }, answer) {
    if (type !== '6') return
    const tell = () => answer(settings.value.isLocationKnown ? { state: '1', ...position } : { state: '0' })
    if (settings.value.isLocationLate) setTimeout(tell, LATE_POSITION_MS)
    else tell()
  },

  stpUI({ titleStr, leftItems, rightItems }, _, view) {
    view.nativeBar = { title: titleStr, buttons: [...leftItems, ...rightItems] }
  },

  alertMsg: (request) => request.type === 2 && toast(request.title),
  hiddenKeyboard: hideKeyboard,
  didFinishLoad: noteOnly,
  successLoadPageMethod: noteOnly,
} satisfies Partial<Handlers>

export const deviceKeys = {
  openCamera({ trackType }, answer, view) {
    // If the page has sent no `trackType`, the Android app takes no photo, and only allows the page to use
    // the camera. The iOS app takes a photo with or without `trackType`.
    const wantsPhoto = trackType || settings.value.deviceType === 'ios'
    if (!settings.value.isCameraAllowed) answer(wantsPhoto ? 'back' : 'refused')
    else if (isCameraTest(view)) pushFrames(view)
    else if (wantsPhoto) showScreen<string>(CameraScreen, {}, (photo) => answer(photo ?? 'back'))
    else answer('ok')
  },

  callThirdLogin(_, answer) {
    const outcomes = { 已绑定的账号: 'bound', 未绑定的账号: 'unbound' }
    showScreen<string>(ChoiceSheet, { title: '第三方登录', outcomes }, (code) =>
      answer(code && { code, integrateId: 'wechat' }),
    )
  },

  getContacts: (_, answer) => answer(contacts()),
  getAddressBookData: (_, answer) => answer(contacts()),
  shake: noteOnly,
  print: noteOnly,
} satisfies Partial<CustomKeyHandlers>
