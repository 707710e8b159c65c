import type { Ref } from 'vue'
import { isRequestFailure, logUnlessShown } from '@/common/http/failure'
import { alertDialog } from '@/common/ui/dialog'
import { useAddWithoutDuplicates } from '@/common/use/useAddWithoutDuplicates'
import { useBusy } from '@/common/use/useBusy'
import { SYSTEM_ERROR } from '../../foundation/http/policy'
import type { Plan } from '../core/plans'
import type { SignUp } from '../core/signUp'
import { requests } from './requests'

/** Tells the user why they cannot sign up. */
export const alertRefusal = (message?: string) =>
  alertDialog({ title: '提示', message: message || SYSTEM_ERROR })

/**
 * Sends the sign-up. If the user tries again after a lost response, the sign-up is not added a second time. `onSent` is
 * called after the server has accepted the sign-up.
 */
export function useSendSignUp(
  plan: Plan,
  { signUp, batchNo, onSent }: { signUp: SignUp; batchNo: Readonly<Ref<string>>; onSent: () => void },
) {
  const { checkTime, findEarlier, save } = requests[plan.family]
  const { busy: isSaving, run } = useBusy()
  const { addOnce } = useAddWithoutDuplicates(async () => {
    const { data } = await findEarlier(plan.planType, batchNo.value)
    // Without `showMessStatus`, the user has not signed up yet.
    return data?.showMessStatus ? data : undefined
  })

  // `isSaving` stays true until the user has closed the message about a refusal. Otherwise the phone's back button would
  // show the step before, behind the open message.
  async function send() {
    const check = await checkTime(plan.planType)
    if (!check.data.allowStatus) return alertRefusal(check.data.allowMessage)

    const batch = plan.family === 'firstYear' && { batchNo: batchNo.value }
    const body = { ...signUp, enrollType: plan.planType, ...batch }
    const { data } = await addOnce(body, (added) => save(added ? { ...body, id: added.id } : body))
    if (!data.successFlag) return alertRefusal(data.noticeMessage)
    signUp.id = data.enrollId
    onSent()
  }

  const submit = () =>
    run(send).catch((error: unknown) => {
      logUnlessShown(error)
      // The HTTP client reports only failed requests to the user. Other errors, such as a response that
      // cannot be read, must be reported here.
      if (!isRequestFailure(error)) void alertRefusal()
    })

  return { isSaving, submit }
}
