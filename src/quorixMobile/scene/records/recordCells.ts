// Returns the texts that a node shows for a record.
import { asText } from '@/common/text/asText'
import { removeHTMLTag } from '@/common/text/removeHTMLTag'
import { shortened } from '@/common/text/shortened'
import {
  isSystemField,
  shownText,
  shownTextWithSeconds,
} from '@/quorixMobile/foundation/records/recordFields'
import { plainTitle } from '@/quorixMobile/foundation/text/recordTitle'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { SceneColumn, SceneNode } from '../core/scene'

export interface RecordCell {
  text: string
  /** The full text, displayed as a tooltip. Undefined if the cell has no tooltip. */
  title?: string
  isKeyword: boolean
}

const plain = (text: unknown) => removeHTMLTag(asText(text))

/** Returns the text that a record has in one column. Long texts are shortened. */
export function cellOf(record: BusinessRecord, { titleKey, showTitle, isKeyword }: SceneColumn): RecordCell {
  const isFact = isSystemField(titleKey)
  return {
    text: shortened(plain(shownText(record, titleKey))),
    title: isFact && String(showTitle) !== '1' ? undefined : plain(shownTextWithSeconds(record, titleKey)),
    isKeyword: !isFact && String(isKeyword) === '1',
  }
}

export const titleOf = ({ keywordValue }: BusinessRecord): string => plainTitle(keywordValue)

export type RecordLayout = 'card' | 'table' | 'lines'

/**
 * Returns the layout in which a node shows its records. If the node has no columns, only the titles of the
 * records are shown, one per line.
 */
export function layoutOf({ options }: SceneNode): RecordLayout {
  if (!options.titleColumn?.length) return 'lines'
  return options.layoutType === 'card' ? 'card' : 'table'
}
