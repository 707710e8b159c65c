// The units and organisations that users have pinned to the top of lists. The registry and the gateways of
// the units both use this data.
import type { Db } from './db'
import { COMPANY } from './units'

interface Pins {
  units: string[]
  organs: string[]
}

const pins: Record<string, Pins | undefined> = {
  'user-wangfang': { units: [COMPANY], organs: ['organ-sales-east', 'organ-trade-export'] },
}

export const pinsOf = (db: Db, userId: string): Pins => db(pins)[userId] ?? { units: [], organs: [] }

export function setPinned(db: Db, userId: string, kind: keyof Pins, id: string, isPinned: boolean): void {
  const own = pinsOf(db, userId)
  const others = own[kind].filter((pinned) => pinned !== id)
  db(pins)[userId] = { ...own, [kind]: isPinned ? [...others, id] : others }
}
