import { toastFailure } from '@/common/ui/toast'
import { jumpToWebPage } from '@/smallModules/nativeHelper'
import { toastRefusal, useSending } from '@/smallModules/responses'
import type { CodeKind } from '../api/records'
import { codeChannels } from '../verification/codeChannels'

const FAILED = '发送验证码失败'

/**
 * Sends a recovery code to the user's phone or e-mail address, and opens the screen where the user enters the
 * code.
 */
export function useRecoveryRequest(type: CodeKind) {
  const { busy, send } = useSending()

  function requestCode(recipient: string) {
    const query = { type, [type === 'sms' ? 'mobile' : 'email']: recipient, attachType: 'forget' }
    return send(
      () => codeChannels[type].sendRecoveryCode(recipient),
      (answer) => (answer.status === 200 ? jumpToWebPage('/devicesms', query) : toastRefusal(FAILED, answer)),
      () => toastFailure(FAILED),
    )
  }

  return { busy, requestCode }
}
