import { isRecord, readJsonRecord } from '@/common/json'
import type { Bill } from '@/quorixMobile/foundation/types/pay'

const recordsIn = <Item>(list: Item[] | undefined) =>
  Array.isArray(list) ? list.filter((item) => isRecord(item)) : []

/** The lines of an order. Whatever is missing or unreadable counts as empty. */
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
