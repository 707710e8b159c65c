// What each user has done to the work in the collection.
import { noMarks, workMarks, type Marks } from '../../data/collectedWork'
import type { Db } from '../service'

/** The backend's own copy: a service or a test may change it. */
export function marksOf(db: Db, identityId: string): Marks {
  const marks = db(workMarks).get(identityId) ?? noMarks()
  db(workMarks).set(identityId, marks)
  return marks
}

/** The ids of the work under one of a user's labels, to read or to change. */
export function workUnderLabel(db: Db, identityId: string, labelId: string): Set<string> {
  const { labelled } = marksOf(db, identityId)
  const workIds = labelled.get(labelId) ?? new Set()
  labelled.set(labelId, workIds)
  return workIds
}
