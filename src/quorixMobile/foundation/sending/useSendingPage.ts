import { computed, ref } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { useBusy } from '@/common/use/useBusy'
import { useLeaveGuard } from '@/common/use/useLeaveGuard'

/** For a page that sends one thing and is then closed by its host. */
export function useSendingPage(leave: () => void, holdsInput: () => unknown = () => false) {
  const { busy, run } = useBusy()
  // The page can still be tapped while it slides out.
  const isSent = ref(false)
  const canSend = computed(() => !busy.value && !isSent.value)
  const goBack = useLeaveGuard(
    () => !isSent.value && holdsInput(),
    leave,
    () => busy.value,
  )

  /** After a failure the page stays as it is, ready for another try. */
  async function send<Answer>(request: () => Promise<Answer>, onSent: (answer: Answer) => void) {
    if (!canSend.value) return
    await run(async () => {
      const answer = await request()
      isSent.value = true
      onSent(answer)
    }).catch(alreadyShown)
  }

  return { busy, canSend, send, goBack, allowAnother: () => void (isSent.value = false) }
}
