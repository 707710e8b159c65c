import type { CSSProperties } from 'vue'
import type { Size } from '../../core/types'
import { font, styleOf, textIfSet, type Look } from '../box/boxStyles'
import type { MoreLink, RecordLinkOptions } from '../links/styleLink'
import type { ListFieldConfig } from './fieldValues'

/** The options that all widgets with a list of records have in common. */
export interface RecordListOptions extends RecordLinkOptions {
  fieldA?: ListFieldConfig
  fieldB?: ListFieldConfig
  fieldC?: ListFieldConfig
  fieldD?: ListFieldConfig
  fieldE?: ListFieldConfig
  fieldF?: ListFieldConfig
  more?: MoreLink
  /** If "1", the widget shows no message when the list is empty. */
  hideNoData?: string
  listStyleType?: string
  listNumber?: Size
}

/**
 * Returns the font of the first row's title, which can differ from the other rows. Merge it into the style of
 * the title.
 */
export const firstRowFont = ({ firstFontColor, firstFontWeight, firstFontSize }: Look): CSSProperties =>
  font({ fontColor: firstFontColor, fontWeight: firstFontWeight, fontSize: firstFontSize || undefined })

const MEDALS = ['#fa742b', '#f5a623', '#004d96']

/** Returns the style of a row's number. If it has a background, the first three rows have colours of their own. */
export const serialStyle = ({ serialColor, showSerialBackground }: Look, index: number): CSSProperties =>
  styleOf({
    color: textIfSet(serialColor),
    backgroundColor: showSerialBackground === '1' ? (MEDALS[index] ?? '#9b9b9b') : undefined,
  })

/** Returns the number of cells in one line. It is 1 if no valid number is set in the page designer. */
export const cellsPerLine = (count: unknown): number => Math.max(Math.floor(Number(count)) || 1, 1)
