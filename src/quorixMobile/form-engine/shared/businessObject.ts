import { isRecord } from '@/common/json'
import type { RelationItem } from '../../foundation/relations/openRelation'

/** A name and a description. Only a stored one, never a typed one, points at a task, a target or a record. */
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
