import { address } from '@/common/http/address'
import type { PayOrder } from '@/quorixMobile/foundation/types/pay'
import { paymentNames } from '../../data/payOrders'
import type { WebView } from '../shell/stack'
import { postToGateway } from './postToGateway'

/**
 * Provides the functions with which the native payment screen loads and pays an order. `view` is the page
 * that has opened the screen. Requests are sent with the token of this page.
 */
export const paymentActions = (
  view: WebView,
  { orderId, paymentType }: { orderId: string; paymentType: string },
): { way: string | undefined; load: () => Promise<PayOrder>; pay: () => Promise<void> } => ({
  way: paymentNames[paymentType],
  load: () => postToGateway<PayOrder>(view, address`/pay/auth/order/getOrderDetailsById/${orderId}`, {}),
  pay: () => postToGateway(view, '/pay/auth/paytrade/pay', { orderId, paymentType }),
})

export type Payment = ReturnType<typeof paymentActions>
