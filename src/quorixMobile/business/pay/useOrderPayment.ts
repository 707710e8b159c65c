import { computed, ref, watch } from 'vue'
import { useLatest } from '@/common/use/useLatest'
import { getOrderDetailsById } from '@/quorixMobile/foundation/api/payOrderApi'
import type { PayOrder } from '@/quorixMobile/foundation/types/pay'
import { useRequiredEntry } from '../shared/useRequiredEntry'
import { isPayable } from './orderRules'
import { useNativePaymentScreen } from './useNativePaymentScreen'

/**
 * An order and its payment page. The native app does not say whether a payment was successful. So the order
 * is loaded again whenever the user may have paid it.
 * `onSettled` is called if the order no longer has to be paid, even if the user has left the page in the
 * meantime.
 */
export function useOrderPayment(orderId: string, onSettled?: (order: PayOrder) => void) {
  const isReading = ref(false)
  const isCashierOpen = ref(false)
  const latest = useLatest()

  const {
    entry: order,
    failure,
    reload,
  } = useRequiredEntry(async () => {
    const answer = await getOrderDetailsById(orderId)
    if (answer.data && !isPayable(answer.data)) onSettled?.(answer.data)
    return answer
  })

  // Prevents a payment if the order could not be loaded again, because it may already have been paid.
  const canPay = computed(() => isPayable(order.value) && !failure.value)

  /**
   * Loads the order again. Returns true if the order still has to be paid, and no newer request has been
   * started in the meantime.
   */
  async function readAgain(): Promise<boolean> {
    const isLatest = latest.start()
    isReading.value = true
    await reload()
    if (!isLatest()) return false
    isReading.value = false
    return canPay.value
  }

  watch(canPay, (can) => {
    if (!can) isCashierOpen.value = false
  })
  watch(isCashierOpen, (isOpen) => {
    if (!isOpen && canPay.value) void readAgain()
  })

  const { handOver, isShellOpening } = useNativePaymentScreen(orderId, () => void readAgain())
  const isBusy = computed(() => isReading.value || isShellOpening.value)

  async function pay(paymentType: string) {
    if (isBusy.value || !isCashierOpen.value) return
    // First checks whether the order has been paid in the meantime, for example by the other parent.
    if (await readAgain()) handOver(paymentType)
  }

  return { order, failure, readAgain, isCashierOpen, isBusy, pay }
}
