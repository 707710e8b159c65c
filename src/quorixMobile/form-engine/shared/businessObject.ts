import { isRecord } from '@/common/json'
import type { RelationItem } from '../../foundation/relations/openRelation'

/**
 * The value of a business object field: a name and a description. Some stored values also refer to a task, a
 * target or a record, which the user can open. A value that the user types has no such reference.
 */
export interface BusinessObjectValue extends Partial<RelationItem> {
  name?: string
  desc?: string
}

export interface BusinessObjectOptions {
  namePlaceholder?: string
  descPlaceholder?: string
  readonly?: boolean
}

export const readBusinessObject = (stored: unknown): BusinessObjectValue => (isRecord(stored) ? stored : {})

export const canBeOpened = (object: BusinessObjectValue): object is BusinessObjectValue & RelationItem =>
  Boolean(object.id && object.type && object.name)
