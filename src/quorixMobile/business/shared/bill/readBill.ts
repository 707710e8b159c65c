import { isRecord, readJsonRecord } from '@/common/json'
import type { Bill } from '@/quorixMobile/foundation/types/pay'

const recordsIn = <Item>(list: Item[] | undefined) =>
  Array.isArray(list) ? list.filter((item) => isRecord(item)) : []

/**
 * Returns the lines and tables of an order's bill. Missing or unreadable parts are returned as empty lists.
 */
export function readBill(businessJson: string | undefined): Bill {
  const stored = readJsonRecord<Partial<Bill>>(businessJson)
  return {
    columnList: recordsIn(stored?.columnList),
    childrenList: recordsIn(stored?.childrenList).map(({ childrenName, entryList }) => ({
      childrenName,
      entryList: recordsIn(entryList).map(({ columnList }) => ({ columnList: recordsIn(columnList) })),
    })),
  }
}
