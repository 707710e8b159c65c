import type { ResponseEnvelope } from '@/common/types/envelope'
import { toast, toastFailure } from '@/common/ui/toast'
import { useSending, wasAccepted } from '@/smallModules/answers'
import { nativeUserHelper } from '@/smallModules/nativeHelper'
import { useCodeFlow } from '@/smallModules/useCodeFlow'
import {
  modifyPassword,
  sendEnterpriseValidateCode,
  verifyMsmValidateCode,
} from '../../api/accountSecurityApi'
import { NO_MOBILE } from '../shared/codeRequest'
import { useSecondStep } from '../shared/useSecondStep'

/** A forgotten unit password: the code that the page before has had sent to `mobile`, then the new password. */
export function useUnitPasswordReset(mobile: string) {
  const secondStep = useSecondStep({
    firstPath: '/forgetidependentpwd',
    secondPath: '/resetidenpendentpwd',
    secretName: 'validateCode',
  })

  async function onVerified(answer: ResponseEnvelope, code: string) {
    if (!wasAccepted(answer)) return
    // This service also checks the codes of forms, and says no to a wrong one with status 200.
    if (answer.data === false) return toastFailure('验证码错误')
    await secondStep.open(code)
    // The code step has no button: who returns to it must find room to type again.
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
  const fail = () => toastFailure('重置密码失败')
  const reset = (password: string) =>
    send(
      () => modifyPassword({ password, validateCode: secondStep.secret.value }),
      ({ status }) => (status === 200 ? nativeUserHelper.loginIntoRootEnter() : fail()),
      fail,
    )

  return { ...flow, resend, isVerified: secondStep.isOpen, back: secondStep.back, busy, reset }
}
