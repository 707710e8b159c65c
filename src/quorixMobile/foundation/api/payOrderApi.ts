// Requests for payment orders and their payments.
import { address } from '@/common/http/address'
import type { Page, Paging } from '@/common/types/envelope'
import { businessRequest } from '../http/clients'
import type { OrderQuery, PaymentItem, PayOrder, PayTrade } from '../types/pay'

const { get, load, change } = businessRequest

/**
 * Returns the payment order that the server suggests for a record. The user confirms the order, and
 * `createPayOrder` then creates it.
 */
export const getBusinessReceipt = (route: string, businessId: string) =>
  get<PayOrder | null>(address`/erp/${route}/auth/business/getBusinessReceipt/${businessId}`)

export const createPayOrder = (order: PayOrder) =>
  change<Pick<PayOrder, 'orderId'> | null>('/pay/auth/order/create', order, { again: 'copies' })

export const getOrderDetailsById = (orderId: string) =>
  load<PayOrder | null>(address`/pay/auth/order/getOrderDetailsById/${orderId}`)

export const queryOrderForUser = (query: OrderQuery, paging: Paging) =>
  load<Page<PayOrder>>('/pay/auth/order/queryForUser', query, { params: paging })

export const queryTradeForBusiness = (body: { orderNo: string }) =>
  load<PayTrade[] | null>('/pay/auth/paytrade/queryTradeForBusiness', body)

/**
 * Returns all menus of one type. For example, type "6" is for payment menus. Each payment menu is a kind of
 * cost that users can pay.
 */
export const getMenuListByType = (menuType: string) =>
  get<PaymentItem[] | null>(address`/erp/management/auth/menu/getMenuListByType/${menuType}`)
