import type { CSSProperties } from 'vue'
import type { ItemOptions } from '../../core/types'
import {
  textIfSet,
  borders,
  boxStyle,
  font,
  lineLimit,
  listStyle,
  margins,
  paddings,
  sizeOf,
  styleOf,
  type Look,
} from '../../shared/box/boxStyles'
import { firstRowFont, type RecordListOptions } from '../../shared/fields/recordListOptions'
import type { FieldRow } from '../../shared/fields/useFieldRows'

export const LIST_SLOTS = {
  fieldA: 'picture',
  fieldB: 'plain',
  fieldC: 'plain',
  fieldD: 'plain',
  fieldE: 'plain',
  fieldF: 'plain',
} as const

export type ListRow = FieldRow<typeof LIST_SLOTS>
export type RowStyles = ReturnType<typeof rowStyles>

const rowClasses = new Map([
  ['1', 'portal-list-container'],
  ['2', 'list-style2-container'],
  ['3', 'list-style3-container'],
  ['4', 'list-style4-container'],
  ['5', 'portal-list-container'],
  ['6', 'list-style6-container'],
])

/**
 * Returns the CSS class of the rows in a layout, or undefined if the layout is unknown. Do not rename these
 * classes, because administrators use them in their style sheets.
 */
export const rowClassOf = (layout = '', isLive = true): string | undefined =>
  layout === '5' && !isLive ? 'list-style5-container' : rowClasses.get(layout)

/**
 * Limits a text to `listShowNumber` lines. Together, these lines fill the height that is set in the options.
 */
function lines({ listShowNumber, minHeight }: Look, height: 'height' | 'minHeight'): CSSProperties {
  const lineHeight = Number(minHeight) / Number(listShowNumber)
  return {
    ...lineLimit(listShowNumber),
    ...styleOf({
      [height]: sizeOf(minHeight),
      lineHeight: lineHeight > 0 && Number.isFinite(lineHeight) ? `${lineHeight}px` : undefined,
    }),
  }
}

const detail = (look: Look = {}): CSSProperties => ({
  ...font(look),
  ...margins(look),
  ...lines(look, 'height'),
  ...styleOf({ backgroundColor: textIfSet(look.backgroundColor) }),
})

export function rowStyles(options: ItemOptions & RecordListOptions) {
  const { fieldA = {}, fieldB = {}, fieldC = {} } = options
  const title = {
    ...font(fieldB),
    ...margins(fieldB),
    ...lines(fieldB, 'minHeight'),
    ...styleOf({ textAlign: textIfSet(fieldB.textAlign) }),
  }
  return {
    row: listStyle(options),
    fieldA: {
      ...borders(fieldA),
      ...styleOf({ width: sizeOf(fieldA.imageWidth), height: sizeOf(fieldA.imageHeight) }),
    },
    title,
    firstTitle: {
      ...title,
      ...firstRowFont(fieldB),
      ...styleOf({ textAlign: textIfSet(fieldB.firstTextAlign) }),
    },
    fieldC: { ...font(fieldC), ...boxStyle(fieldC), ...paddings(fieldC), ...borders(fieldC) },
    fieldD: detail(options.fieldD),
    fieldE: detail(options.fieldE),
    fieldF: detail(options.fieldF),
  }
}
