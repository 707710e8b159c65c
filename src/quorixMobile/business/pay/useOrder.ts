import { computed, ref, watch } from 'vue'
import { useLatest } from '@/common/use/useLatest'
import { getOrderDetailsById } from '@/quorixMobile/foundation/api/payOrderApi'
import type { PayOrder } from '@/quorixMobile/foundation/types/pay'
import { useEntry } from '../shared/useEntry'
import { isPayable } from './orderRules'
import { useHandOver } from './useHandOver'

/**
 * One order and its cashier. The shell does not say how a payment went, so the order is read again after every
 * chance to pay it. `onSettled` learns of one that is no longer to pay, also when the view has gone meanwhile.
 */
export function useOrder(orderId: string, onSettled?: (order: PayOrder) => void) {
  const isReading = ref(false)
  const isCashierOpen = ref(false)
  const latest = useLatest()

  const {
    entry: order,
    failure,
    reload,
  } = useEntry(async () => {
    const answer = await getOrderDetailsById(orderId)
    if (answer.data && !isPayable(answer.data)) onSettled?.(answer.data)
    return answer
  })

  // An order that could not be read again may have been paid.
  const canPay = computed(() => isPayable(order.value) && !failure.value)

  /** True when the order is still to pay, and no newer read has overtaken this one. */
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

  const { handOver, wasHandedOver, isShellOpening } = useHandOver(orderId, () => void readAgain())
  const isBusy = computed(() => isReading.value || isShellOpening.value)

  async function pay(paymentType: string) {
    if (isBusy.value || !isCashierOpen.value) return
    // The server may have learnt of the last payment only after the shell returned, or the shell kept silent.
    if (wasHandedOver.value && !(await readAgain())) return
    handOver(paymentType)
  }

  return { order, failure, readAgain, isCashierOpen, isBusy, pay }
}
