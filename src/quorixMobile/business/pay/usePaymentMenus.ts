import { useLoad } from '@/common/use/useLoad'
import { getMenuListByType } from '@/quorixMobile/foundation/api/payOrderApi'

const PAYMENT_MENU = '6'

/** Loads the types of payments. Each type is a menu. */
export const usePaymentMenus = () => useLoad(async () => (await getMenuListByType(PAYMENT_MENU)).data ?? [])
