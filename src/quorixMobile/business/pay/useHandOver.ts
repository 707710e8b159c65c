import { onScopeDispose, readonly, ref } from 'vue'
import { VARovaru } from '@/common/bridge/VARovaru'

// A slow phone takes seconds to bring the payment screen up, and each further tap would put another one under it.
// The wait has an end, because a shell that never answers must not leave the cashier dead.
const SHELL_OPENING_MS = 5000

/** Gives an order to the shell's payment screen. With `onReturn` the user is back, having paid or not. */
export function useHandOver(orderId: string, onReturn: () => void) {
  const wasHandedOver = ref(false)
  const isShellOpening = ref(false)
  let timer: ReturnType<typeof setTimeout> | undefined

  function stopWaiting() {
    clearTimeout(timer)
    isShellOpening.value = false
  }

  function handOver(paymentType: string) {
    wasHandedOver.value = true
    isShellOpening.value = true
    timer = setTimeout(stopWaiting, SHELL_OPENING_MS)
    VARovaru.pushToNativePage({ type: 4, orderId, paymentType }, () => {
      stopWaiting()
      onReturn()
    })
  }

  onScopeDispose(stopWaiting)
  return { handOver, wasHandedOver: readonly(wasHandedOver), isShellOpening: readonly(isShellOpening) }
}
