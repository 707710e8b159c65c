import { isRecord } from '@/common/json'
import type { ResponseEnvelope } from '@/common/types/envelope'
import type { LoginInfo } from '@/common/types/user'
import { toast, toastFailure } from '@/common/ui/toast'
import { clientMessages, messageOf } from '@/smallModules/clients'
import { jumpToWebPage, nativeUserHelper } from '@/smallModules/nativeHelper'
import { useModuleStore } from '@/smallModules/store'
import type { SignInAttach } from '../api/records'
import { signInSteps, type SignInScreen, type SignInStep } from './signInSteps'
import { storeOrClearUnionId } from './storeOrClearUnionId'

export type SignInResponse = ResponseEnvelope<LoginInfo | null | undefined, SignInAttach | null>

/** What the screen knows in addition to the response, and functions that change the fields of the screen. */
interface ScreenContext {
  loginAccount?: string
  /** The `type` of the SMS screen. It is passed on to the page on which the user completes the account. */
  mode?: string
  unionid?: string
  showCaptcha?: (image: string) => void
  clearSecrets?: () => void
}

type Situation = ScreenContext & { user: LoginInfo; attach: SignInAttach; message: string }

function openDeviceCheck({ attach: { userId, mobile, email } }: Situation) {
  jumpToWebPage('/devicesafe', { attach: JSON.stringify({ userId, mobile, email }) })
}

/**
 * Removes the user from the shell if the sign-in was not completed. The shell stores the account before the
 * sign-in is complete, so it would otherwise keep an unfinished account.
 * Every sign-in page calls this function when the page that it has opened closes. So the account is removed
 * even if one of these pages closes too early.
 */
export async function signOutIfUnfinished(): Promise<void> {
  const stored = await nativeUserHelper.toolGetUserInfoFromNative()
  if (!stored?.isUnfinished) return
  await nativeUserHelper.clearLocalUserInfo()
  useModuleStore().setSession({})
}

const effects: Record<SignInStep, (situation: Situation) => unknown> = {
  handOver({ user, loginAccount }) {
    void storeOrClearUnionId()
    return nativeUserHelper.loginIntoRootEnter(loginAccount ? { ...user, loginAccount } : user)
  },
  // The next page runs in another web view, so it cannot read this page's memory. It gets the account's token
  // from the shell. The token must never be in a URL.
  saveToShell: ({ user }) => nativeUserHelper.saveUserInfoToNative({ ...user, isUnfinished: true }),
  saveToStore: ({ user }) => useModuleStore().setSession(user),

  openCompletion({ user: { loginName, userId, mobile, realName, imAccountId }, mode }) {
    const query = Object.entries({ loginName, userId, mobile, realName, imAccountId, type: mode })
    jumpToWebPage(
      '/mobileregister',
      Object.fromEntries(query.filter(([, value]) => value)),
      () => void signOutIfUnfinished(),
    )
  },
  async openBinding({ unionid }) {
    await storeOrClearUnionId(unionid)
    const { matchesStoredUnionIdOrToast } = await import('./matchesStoredUnionIdOrToast')
    if (await matchesStoredUnionIdOrToast(unionid))
      jumpToWebPage('/mobile', { type: 'bindMobile', unionid }, () => void signOutIfUnfinished())
  },
  openOwningAccount: ({ user, unionid }) =>
    jumpToWebPage(
      '/hasAccountTheMobile',
      {
        userPhoto: user.userPhoto ?? '',
        userRealName: user.realName ?? '',
        mobile: user.mobile ?? '',
        unionid,
      },
      () => void signOutIfUnfinished(),
    ),
  openDeviceCheck,
  async confirmDeviceCheck(situation) {
    const { confirmDialog } = await import('@/common/ui/dialog')
    if (await confirmDialog({ message: situation.message, showCancelButton: false }))
      openDeviceCheck(situation)
  },

  showCaptcha: ({ showCaptcha, attach }) => showCaptcha?.(attach.validateCodeImage ?? ''),
  clearSecrets: ({ clearSecrets }) => clearSecrets?.(),
  toastFailure: ({ message }) => toastFailure(message),
  toastText: ({ message }) => toast(message),
}

/**
 * Handles the response to a sign-in request: runs the steps that `signInSteps` lists for this screen and
 * status.
 */
export async function handleSignInResponse(
  screen: SignInScreen,
  answer: SignInResponse,
  context: ScreenContext = {},
): Promise<void> {
  const steps = signInSteps(screen, answer.status)
  // Shows an error if the next steps need a user, but the response contains none. Otherwise the shell would
  // open its home page without a user, or overwrite the user that it has stored.
  const needsUser = steps.includes('handOver') || steps.includes('saveToShell')
  if (needsUser && !isRecord(answer.data)) return toastFailure(clientMessages.MSG_500)

  const situation = {
    ...context,
    user: answer.data ?? {},
    attach: answer.attach ?? {},
    message: messageOf(answer),
  }
  for (const step of steps) await effects[step](situation)
}
