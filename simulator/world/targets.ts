import { timeText } from './clock'
import { knownRows, newId, type Db } from './db'
import { targets } from './seeds/targets'
import type { WorkStatus } from './tasks'

/** An item of a tree of targets. */
export interface Target {
  itemId: string
  enterpriseId: string
  itemName: string
  /** "1": a node that only groups; "2": a target. */
  itemType: '1' | '2'
  itemStatus: WorkStatus
  /** In per cent. */
  itemSpeedProgress: number
  /** A root has none. */
  parentId?: string
  /** Its creator. Leaders and participants are identities too. */
  identityId: string
  leaderIds: string[]
  partyIds: string[]
  createDate: string
  itemPlanStartTime?: string
  itemPlanEndTime?: string
  /** On a root: the record that the tree breaks down. */
  businessId?: string
}

/** Oldest first. */
export const targetsOf = (db: Db) => knownRows(db, db(targets))

export const findTarget = (db: Db, itemId: string | undefined) =>
  targetsOf(db).find((target) => target.itemId === itemId)

export function rootTargetOf(db: Db, target: Target): Target {
  const parent = findTarget(db, target.parentId)
  return parent ? rootTargetOf(db, parent) : target
}

/** The names from the root down; empty without a target. */
export function targetPathOf(db: Db, itemId: string | undefined): string {
  const target = findTarget(db, itemId)
  return target ? [targetPathOf(db, target.parentId), target.itemName].filter(Boolean).join(' / ') : ''
}

type NewTarget = Pick<Target, 'enterpriseId' | 'itemName' | 'identityId'> & Partial<Target>

export function addTarget(db: Db, details: NewTarget): Target {
  const target: Target = {
    itemId: newId(db, 'item'),
    itemType: '2',
    itemStatus: '1',
    itemSpeedProgress: 0,
    leaderIds: [details.identityId],
    partyIds: [],
    createDate: timeText(),
    ...details,
  }
  db(targets).push(target)
  return target
}
