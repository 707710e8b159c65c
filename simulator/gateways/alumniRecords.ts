// Where the records of alumni and the directory meet.
import type { ContactTreeNode } from '@/common/org/nonStaffApi'
import { PERSON } from '@/common/types/people'
import { alumni, alumnusIdOf } from '../data/alumni/members'
import { privacies } from '../data/alumni/privacy'
import type { StoredRecord } from '../data/menus/sampleMenu'
import { ALUMNUS_CARD } from '../data/stylePages/alumni'
import { findRecord, liveRecordsOf, titleOf } from './records/recordStore'
import { knowsUnit, type Db } from '../world/db'
import { ALUMNI } from '../world/units'

/** The record as its owner lets others see it. Only the directory's card is bound by that, not an administrator's form. */
export function asOthersSee(db: Db, record: StoredRecord, command: string | undefined, readerId: string) {
  const owner = db(alumni).find(({ identityId }) => alumnusIdOf(identityId) === record.id)
  if (command !== ALUMNUS_CARD || !owner || owner.identityId === readerId) return record
  const hidden = db(privacies)[owner.identityId]?.encryptedSet ?? []
  const masked = Object.fromEntries(hidden.map((key) => [key, '***']))
  return { ...record, values: { ...record.values, ...masked }, texts: { ...record.texts, ...masked } }
}

/** People whom an administrator has entered below a record of the archive. They have no identity yet. */
export function enteredBelow(db: Db, organId: string): ContactTreeNode[] {
  if (!knowsUnit(db, ALUMNI)) return []
  return liveRecordsOf(db, 'menu-schooling')
    .filter(({ values }) => values.input_organ === organId)
    .flatMap(({ parentId }) => findRecord(db, parentId ?? '') ?? [])
    .filter(({ delFlag }) => delFlag !== '1')
    .map((record) => ({
      id: record.id,
      type: PERSON,
      name: titleOf(db, record),
      identityType: '4',
      businessId: record.id,
    }))
}
