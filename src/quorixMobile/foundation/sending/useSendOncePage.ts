import { computed, ref } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useBusy } from '@/common/use/useBusy'
import { useLeaveGuard } from '@/common/use/useLeaveGuard'

/**
 * Manages a page on which the user sends something once. After a successful request, the parent component
 * closes the page.
 * `goBack` leaves the page without sending. If typed text would be lost, `goBack` first asks for
 * confirmation.
 */
export function useSendOncePage(leaveOnGoBack: () => void, holdsInput: () => unknown = () => false) {
  const { busy, run } = useBusy()
  // True after the request was successful. Prevents a second request if the user taps the button again while
  // the page is closing.
  const isSent = ref(false)
  const canSend = computed(() => !busy.value && !isSent.value)
  const goBack = useLeaveGuard(
    () => !isSent.value && holdsInput(),
    leaveOnGoBack,
    () => busy.value,
  )

  /**
   * Sends the request. Does nothing if the request is still pending or was already successful. If it fails,
   * or resolves with false, the page stays open and the user can try again.
   */
  async function send<Answer>(request: () => Promise<Answer | false>, onSent?: (answer: Answer) => void) {
    if (!canSend.value) return
    await run(async () => {
      const answer = await request()
      if (answer === false) return
      isSent.value = true
      onSent?.(answer)
    }).catch(logUnlessShown)
  }

  return { busy, canSend, send, goBack }
}
