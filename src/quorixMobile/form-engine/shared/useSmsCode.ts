import { computed } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useBusy } from '@/common/use/useBusy'
import { useCountdown } from '@/common/use/useCountdown'
import { sendValidateCode } from '../runtime/api/sendCodeApi'
import type { LiveScope } from '../runtime/liveTypes'
import type { Field } from '../runtime/types'

const WAIT_SECONDS = 60

/**
 * Returns the phone number to which the code is sent, or undefined if the number is invalid. The number is in
 * a form field that the administrator has selected (`bindModel`). If the button is in a table row, this field
 * may be a cell of the same row.
 * Returns an empty text if the administrator has selected no field. The user then reads that sending has
 * failed.
 */
async function checkedNumber({ form, scope, widget }: Field): Promise<string | undefined> {
  const model = widget.options.bindModel
  if (!model) return ''
  const row = model in scope.models ? scope.row : undefined
  const isValid = row
    ? !(await (scope as LiveScope).validator.validate(`${row.table.path}.${row.index}.${model}`)).length
    : await form.validateField(model).catch(() => false)
  return isValid ? [(row ? scope : form).models[model]].join('').trim() : undefined
}

/**
 * The logic of a button that sends a verification code by SMS. The phone number is in another form field.
 * This function does not check the code that the user enters: a rule of the form does that.
 */
export function useSmsCode(codeField: Field) {
  const sending = useBusy()
  const { secondsLeft, start } = useCountdown(WAIT_SECONDS)

  async function sendToBoundNumber() {
    const mobile = await checkedNumber(codeField)
    if (mobile === undefined) return
    const answer = mobile ? await sendValidateCode(mobile).catch(logUnlessShown) : undefined
    if (!answer?.data) return codeField.form.alertError('验证码发送失败')
    codeField.form.alertSuccess('验证码发送成功！')
    if (codeField.isAlive) start()
  }

  return {
    secondsLeft,
    isBusy: computed(() => sending.busy.value || secondsLeft.value > 0),
    /**
     * After the code was sent, the button shows a countdown until the user can request a new code. The
     * countdown appears after one second. It starts at 60 and ends at 2.
     */
    buttonText: computed(() =>
      secondsLeft.value > 0 && secondsLeft.value < WAIT_SECONDS
        ? `重新获取${secondsLeft.value + 1}s`
        : '获取验证码',
    ),
    send: () => void (secondsLeft.value || sending.run(sendToBoundNumber)),
  }
}
