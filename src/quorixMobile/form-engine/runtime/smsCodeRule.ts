import type { FormWidget, PreparedRule } from '../core/types'
import { isPhoneNumber } from '../core/values'
import { verifyMsmValidateCode } from './api/sendCodeApi'
import type { LiveForm } from './liveTypes'
import type { FieldScope } from './types'

/**
 * Creates the rule for an SMS code: the server must confirm that it has sent this code to the phone number. If the
 * code is in a table row, the phone number may be in the same row or in the main form.
 */
export function createSmsCodeRule(
  { model, options: { bindModel = '' } }: FormWidget,
  { form, formOrRow }: { form: Pick<LiveForm, 'models'>; formOrRow: Pick<FieldScope, 'models'> },
): PreparedRule {
  const phoneNumber = () => (bindModel in formOrRow.models ? formOrRow.models : form.models)[bindModel]
  const numberWithCode = () => `${String(phoneNumber())} ${String(formOrRow.models[model])}`
  /**
   * The phone numbers with their codes that are not sent to the server:
   * - The code with which the form or the row opens. It may have expired, but the user must still be able to change
   *   other fields.
   * - A code that the server has already confirmed. It may work only once there, but a save can validate it twice.
   */
  const confirmed = new Set([numberWithCode()])

  async function isConfirmed() {
    const code = formOrRow.models[model]
    const mobile = phoneNumber()
    const entered = numberWithCode()
    if (!code || !isPhoneNumber(String(mobile)) || confirmed.has(entered)) return true
    const request = verifyMsmValidateCode({ mobile: mobile as string, validateCode: code as string })
    const answer = await request.catch(() => undefined)
    if (answer?.data) confirmed.add(entered)
    return !!answer?.data
  }

  return {
    trigger: 'change',
    validator: (_rule, _value, callback) =>
      isConfirmed().then((isRight) => callback(isRight ? undefined : new Error('验证码错误'))),
  }
}
