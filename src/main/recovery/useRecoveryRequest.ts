import { jumpToWebPage } from '@/smallModules/nativeHelper'
import { useSending } from '@/smallModules/responses'
import { toastRefusal } from '@/smallModules/toastRefusal'
import type { CodeKind } from '../api/records'
import { codeChannels } from '../verification/codeChannels'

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
      () => jumpToWebPage('/devicesms', query),
      (failure) => toastRefusal('发送验证码失败', failure),
    )
  }

  return { busy, requestCode }
}
