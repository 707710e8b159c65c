// A record in the columns that a node shows.
import { removeHTMLTag } from '@/common/text/removeHTMLTag'
import { shortened } from '@/common/text/shortened'
import { plainTitle } from '@/quorixMobile/foundation/text/recordTitle'
import { storedTexts, type BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { SceneColumn, SceneNode } from '../core/scene'

/** Date, hours and minutes. */
const MINUTES_LENGTH = 16

export interface RecordCell {
  text: string
  /** The whole value, to be read on hovering. */
  title?: string
  isKeyword: boolean
}

function valueOf(record: BusinessRecord, titleKey: string): string {
  if (titleKey === 'create_date') return record.createDate ?? ''
  if (titleKey === 'identity_id') return record.identityName ?? ''
  const value = storedTexts(record)[titleKey] ?? ''
  return removeHTMLTag(typeof value === 'string' ? value : JSON.stringify(value))
}

export function cellOf(record: BusinessRecord, { titleKey, showTitle, isKeyword }: SceneColumn): RecordCell {
  const value = valueOf(record, titleKey)
  const isOwnField = titleKey === 'create_date' || titleKey === 'identity_id'
  return {
    text: titleKey === 'create_date' ? value.slice(0, MINUTES_LENGTH) : shortened(value),
    title: isOwnField && String(showTitle) !== '1' ? undefined : value,
    isKeyword: !isOwnField && String(isKeyword) === '1',
  }
}

export const titleOf = ({ keywordValue }: BusinessRecord) => plainTitle(keywordValue)

export type RecordLayout = 'card' | 'table' | 'lines'

/** Without columns only the records' titles are shown, one a line. */
export function layoutOf({ options }: SceneNode): RecordLayout {
  if (!options.titleColumn?.length) return 'lines'
  return options.layoutType === 'card' ? 'card' : 'table'
}
