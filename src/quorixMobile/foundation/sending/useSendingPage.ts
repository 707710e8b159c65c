import { computed, ref } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useBusy } from '@/common/use/useBusy'
import { useLeaveGuard } from '@/common/use/useLeaveGuard'

/**
 * For a page on which the user sends something once. After that, the parent component closes the page. If the
 * user goes back before sending, `goBack` asks for confirmation if typed text would be lost.
 */
export function useSendingPage(leave: () => void, holdsInput: () => unknown = () => false) {
  const { busy, run } = useBusy()
  // True after the request was successful. The page needs a moment to slide out, and the user could tap the
  // button again. This flag prevents a second request.
  const isSent = ref(false)
  const canSend = computed(() => !busy.value && !isSent.value)
  const goBack = useLeaveGuard(
    () => !isSent.value && holdsInput(),
    leave,
    () => busy.value,
  )

  /**
   * Sends the request. Does nothing if the request is still pending or was already successful. If it fails,
   * the page stays open and the user can try again.
   */
  async function send<Answer>(request: () => Promise<Answer>, onSent: (answer: Answer) => void) {
    if (!canSend.value) return
    await run(async () => {
      const answer = await request()
      isSent.value = true
      onSent(answer)
    }).catch(logUnlessShown)
  }

  return { busy, canSend, send, goBack, allowAnother: () => void (isSent.value = false) }
}
