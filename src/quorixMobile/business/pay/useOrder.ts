import { computed, ref, watch } from 'vue'
import { getOrderDetailsById } from '@/quorixMobile/foundation/api/payOrderApi'
import type { PayOrder } from '@/quorixMobile/foundation/types/pay'
import { useEntry } from '../shared/useEntry'
import { isPayable } from './orderRules'

/**
 * One order and its cashier. The shell does not say how a payment went, so the order is read again after every
 * chance to pay it. `onSettled` learns of one that is no longer to pay, also when the view has gone meanwhile.
 */
export function useOrder(orderId: string, onSettled?: (order: PayOrder) => void) {
  const openReads = ref(0)
  const isCashierOpen = ref(false)

  const {
    entry: order,
    failure,
    reload,
  } = useEntry(async () => {
    openReads.value++
    try {
      const answer = await getOrderDetailsById(orderId)
      if (answer.data && !isPayable(answer.data)) onSettled?.(answer.data)
      return answer
    } finally {
      openReads.value--
    }
  })

  // An order that could not be read again may have been paid.
  const canPay = computed(() => isPayable(order.value) && !failure.value)
  watch(canPay, (can) => can || (isCashierOpen.value = false))
  watch(isCashierOpen, (isOpen) => !isOpen && canPay.value && void reload())

  return { order, failure, reload, isCashierOpen, isReading: computed(() => openReads.value > 0) }
}
