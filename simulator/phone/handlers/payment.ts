import { address } from '@/common/http/address'
import type { PayOrder } from '@/quorixMobile/foundation/types/pay'
import { paymentNames } from '../../data/payOrders'
import type { WebView } from '../shell/stack'
import { postToGateway } from './postToGateway'

/**
 * Provides the functions with which the native payment screen loads and pays an order. Requests are sent as
 * the user of the page that has opened the screen.
 */
export const paymentActions = (
  opener: WebView,
  { orderId, paymentType }: { orderId: string; paymentType: string },
) => ({
  way: paymentNames[paymentType],
  load: () => postToGateway<PayOrder>(opener, address`/pay/auth/order/getOrderDetailsById/${orderId}`, {}),
  pay: () => postToGateway(opener, '/pay/auth/paytrade/pay', { orderId, paymentType }),
})

export type Payment = ReturnType<typeof paymentActions>
