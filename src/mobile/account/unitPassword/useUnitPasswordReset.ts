import type { ResponseEnvelope } from '@/common/types/envelope'
import { toast, toastFailure } from '@/common/ui/toast'
import { nativeUserHelper } from '@/smallModules/nativeHelper'
import { useSending } from '@/smallModules/responses'
import { toastRefusal } from '@/smallModules/toastRefusal'
import { useCodeFlow } from '@/smallModules/useCodeFlow'
import {
  isUnitPassword,
  modifyPassword,
  sendEnterpriseValidateCode,
  verifyMsmValidateCode,
} from '../../api/accountSecurityApi'
import { NO_MOBILE } from '../shared/codeRequest'
import { useRetryableChange } from '../shared/useRetryableChange'
import { useSecretBetweenSteps } from '../shared/useSecretBetweenSteps'

/**
 * Replaces a forgotten unit password. First, the user enters the code that the server has sent to the number
 * `mobile`. (The previous page has requested this code.) Then the user enters the new password.
 */
export function useUnitPasswordReset(mobile: string) {
  const secondStep = useSecretBetweenSteps({
    firstPath: '/forgetidependentpwd',
    secondPath: '/resetidenpendentpwd',
    secretName: 'validateCode',
  })

  async function onVerified(answer: ResponseEnvelope, code: string) {
    // If the code is wrong, this service responds with status 200 and `data: false`. So the status alone is
    // not enough.
    if (answer.data === false) return toastFailure('验证码错误')
    await secondStep.open(code)
    // Clears the code field, in case the user returns to this first step. The step has no button: it submits
    // the code when the last digit is typed. So the user must be able to type the code again.
    flow.code.value = ''
  }

  const flow = useCodeFlow({
    send: () => sendEnterpriseValidateCode(mobile),
    verify: (validateCode) => verifyMsmValidateCode({ validateCode, mobile, password: '' }),
    onAnswer: onVerified,
  })
  flow.startCountdown()
  const resend = () => (mobile ? flow.requestCode() : toast(NO_MOBILE))

  const { busy, send } = useSending()
  const change = useRetryableChange(isUnitPassword)
  const reset = (password: string) =>
    send(
      () => change(password, () => modifyPassword({ password, validateCode: secondStep.secret.value })),
      () => nativeUserHelper.loginIntoRootEnter(),
      (failure) => toastRefusal('重置密码失败', failure),
    )

  return { ...flow, resend, isVerified: secondStep.isOpen, back: secondStep.back, busy, reset }
}
