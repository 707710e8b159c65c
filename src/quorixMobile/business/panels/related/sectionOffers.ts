import { isRecord, readJsonList } from '@/common/json'
import type { RelatedMenuPage } from '@/quorixMobile/foundation/types/record'

/** "bind" links existing records. "add" opens the form for a new record. */
export type Addition = 'bind' | 'add'
export type Removal = 'delete' | 'unlink'

export const REMOVAL_NAMES: Record<Removal, string> = { delete: '删除', unlink: '解除关联' }

// If a menu has both buttons, only "bind" is used.
const ADDITIONS: [string, Addition][] = [
  ['10002', 'bind'],
  ['10003', 'add'],
]
const REMOVALS: [string, Removal][] = [
  ['10007', 'delete'],
  ['10006', 'unlink'],
]

/** Returns how the user may add and remove the records of a related menu. */
export function sectionOffers({ buttonListJson }: Pick<RelatedMenuPage, 'buttonListJson'>) {
  const ids = (readJsonList(buttonListJson) ?? []).filter(isRecord).map(({ buttonId }) => String(buttonId))
  const listed = <Offer>(table: [string, Offer][]) =>
    table.filter(([id]) => ids.includes(id)).map(([, offer]) => offer)
  return { addition: listed(ADDITIONS)[0], removals: listed(REMOVALS) }
}
