// How each user has marked the items of the work collection, for example as followed, pinned or removed.
import { noMarks, workMarksByIdentity, type Marks } from '../../data/collectedWork'
import type { Db } from '../service'

/** Returns the marks of a user. To change the marks, change the returned object. */
export function marksOf(db: Db, identityId: string): Marks {
  const marks = db(workMarksByIdentity).get(identityId) ?? noMarks()
  db(workMarksByIdentity).set(identityId, marks)
  return marks
}

/**
 * Returns the ids of all work that the user has given this label. The caller may change this set, for example
 * to remove the label from an item.
 */
export function workUnderLabel(db: Db, identityId: string, labelId: string): Set<string> {
  const { labelled } = marksOf(db, identityId)
  const workIds = labelled.get(labelId) ?? new Set()
  labelled.set(labelId, workIds)
  return workIds
}
