import { computed, ref } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useBusy } from '@/common/use/useBusy'
import { useLeaveGuard } from '@/common/use/useLeaveGuard'

/**
 * For a page on which the user sends one thing. After that, the parent component closes the page. `goBack`
 * asks the user before typed text is lost.
 */
export function useSendingPage(leave: () => void, holdsInput: () => unknown = () => false) {
  const { busy, run } = useBusy()
  // The user can still tap the page while it slides out. Without this flag, the same thing could be sent
  // twice.
  const isSent = ref(false)
  const canSend = computed(() => !busy.value && !isSent.value)
  const goBack = useLeaveGuard(
    () => !isSent.value && holdsInput(),
    leave,
    () => busy.value,
  )

  /**
   * Sends the request, unless it is already being sent or was successful before. If it fails, the page stays
   * unchanged and the user can try again.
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
