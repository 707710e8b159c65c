import { timeText } from './clock'
import { knownRows, newId, type Db } from './db'
import { targetBindings, targetChanges } from './seeds/targetHistory'
import { targets } from './seeds/targets'
import type { Target } from './workTypes'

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

export const childTargetsOf = (db: Db, itemId: string) =>
  targetsOf(db).filter(({ parentId }) => parentId === itemId)

/** The item and all that lies below it. */
export const targetsUnder = (db: Db, target: Target): Target[] => [
  target,
  ...childTargetsOf(db, target.itemId).flatMap((child) => targetsUnder(db, child)),
]

/**
 * What a list of a target's tasks or reports is about: the item and the record that it stands for; with "1", also
 * those below.
 */
export function subjectIdsOf(db: Db, query: { targetId?: string; containChilds?: string }): string[] {
  const target = findTarget(db, query.targetId)
  if (!target) return []
  const targets = query.containChilds === '1' ? targetsUnder(db, target) : [target]
  return targets.flatMap(({ itemId, businessId }) => (businessId ? [itemId, businessId] : [itemId]))
}

/** All items of the trees that break a record down. */
export const targetsBehind = (db: Db, businessId: string): Target[] =>
  targetsOf(db)
    .filter((target) => target.businessId === businessId)
    .flatMap((root) => targetsUnder(db, root))

/** The item's log, newest first. */
export const targetLogOf = (db: Db, itemId: string) =>
  db(targetChanges).filter((change) => change.itemId === itemId)

export const noteTargetChange = (db: Db, itemId: string, identityId: string, text: string) =>
  void db(targetChanges).unshift({ itemId, identityId, text, time: timeText() })

export const bindingsOf = (db: Db) => db(targetBindings)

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
  noteTargetChange(db, target.itemId, target.identityId, `创建了 <b>${target.itemName}</b>`)
  return target
}

/** With everything below it. */
export function archiveTarget(db: Db, target: Target) {
  const archived = new Set(targetsUnder(db, target))
  const kept = db(targets).filter((one) => !archived.has(one))
  db(targets).splice(0, Infinity, ...kept)
}
