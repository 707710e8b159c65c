import { toastFailure } from '@/common/ui/toast'
import { jumpToWebPage } from '@/smallModules/nativeHelper'
import { useSending } from '@/smallModules/responses'
import type { CodeKind } from '../api/records'
import { codeChannels } from '../verification/codeChannels'

/**
 * Sends a recovery code to the user's phone or e-mail address, and opens the screen where the user enters the
 * code.
 */
export function useRecoveryRequest(type: CodeKind) {
  const { busy, send } = useSending()
  const fail = () => toastFailure('发送验证码失败')

  function requestCode(recipient: string) {
    const query = { type, [type === 'sms' ? 'mobile' : 'email']: recipient, attachType: 'forget' }
    return send(
      () => codeChannels[type].sendRecoveryCode(recipient),
      ({ status }) => (status === 200 ? jumpToWebPage('/devicesms', query) : fail()),
      fail,
    )
  }

  return { busy, requestCode }
}
