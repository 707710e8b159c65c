// This file decides which value of the linked record is copied into a field.
import { clone } from '@/common/clone'
import type { unlessRefused } from '@/common/http/serverRefusal'
import { storedValues } from '@/quorixMobile/foundation/records/recordFields'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import { emptyValueOf } from '../../core/values'
import { getIdentityDetailsById } from '../../runtime/api/remoteApi'
import type { CopyRule } from './copyRules'
import type { CopyTargets } from './copyTargets'
import { mustKeepStoredPerson, mustKeepTable, mustKeepValue } from './keptAtStart'
import { neighbourOf } from './listQuery'
import { fillTable } from './tableCopies'
import type { TrackedLink } from './types'

// The administrator's rules use these names for details that every record has. They are not fields of the record's form.
const CREATOR_SOURCES = ['identity_id', 'defaultCreateName']
const SERIAL_SOURCE = 'defaultBusniessNo'

/** A linked record whose values are being copied. */
export interface Copying extends CopyTargets, Pick<TrackedLink, 'isCurrent'> {
  /**
   * The linked record. If the user has just selected it in the picker, the rows of its tables are missing: use
   * `loadTables`.
   */
  record: BusinessRecord
  loadTables: () => Promise<BusinessRecord | null | undefined>
  /**
   * Waits for a request. Resolves with undefined if the server refuses it. But after a first server error (500), it rejects, so
   * that everything is requested and copied again.
   */
  undefinedIfRefused: typeof unlessRefused
  /** True if the form or the table row has started with this link. Some fields then keep their values. */
  isInitial: boolean
}

/**
 * Copies one value of the linked record into another field or table. The creator and the rows of a table may need another
 * request. All other values are written immediately.
 */
export async function copyValue(copying: Copying, rule: CopyRule): Promise<void> {
  const { source, target, type, isTable } = rule
  if (isTable) return copyTable(copying, rule)
  if (type === 'user' && CREATOR_SOURCES.includes(source)) return copyCreator(copying, target)
  fill(copying, target, valueOf(copying.record, source) ?? emptyValueOf(type))
}

function valueOf(record: BusinessRecord, source: string): unknown {
  if (CREATOR_SOURCES.includes(source)) return record.identityName
  if (source === SERIAL_SOURCE) return record.businessSerial
  return clone(storedValues(record)[source])
}

/** Writes a copied value, unless the field must keep its own one. */
function fill({ field, filler, isCurrent, isInitial }: Copying, target: string, value: unknown) {
  const mustKeep = isInitial && mustKeepValue(field, target, value)
  if (isCurrent() && !mustKeep) filler.fill(target, value)
}

async function copyTable(copying: Copying, { source, target, relation }: CopyRule) {
  if (copying.isInitial && mustKeepTable(copying.field, target)) return
  const record = await copying.loadTables()
  if (record && copying.isCurrent()) fillTable(copying, target, relation, storedValues(record)[source])
}

/** Copies the person who has created the linked record into a field that contains a person. */
async function copyCreator(copying: Copying, target: string) {
  const { identityId, identityName } = copying.record
  // Without an id, the server would return the signed-in user.
  if (!identityId) return fill(copying, target, [])
  const details = (await copying.undefinedIfRefused(getIdentityDetailsById(identityId)))?.data
  if (details) {
    const { userPhoto, userName, userId } = details
    return fill(copying, target, [{ userPhoto, identityId, userName, userId }])
  }
  // The creator has left the unit, so only the name is known.
  if (mayGetNameOnly(copying, target)) fill(copying, target, [{ identityId, userName: identityName }])
}

/**
 * Returns whether a field may get a person who has left the unit. Only a locked field may, because nobody could fill it in. Any
 * other field stays as it is, so that the user chooses somebody who is still there.
 */
function mayGetNameOnly({ field, isInitial }: Copying, target: string): boolean {
  const { disabled, isShowText } = neighbourOf(field, target)?.options ?? {}
  const isLocked = Boolean(disabled || isShowText)
  return isLocked && !(isInitial && mustKeepStoredPerson(field, target))
}
