import type { CSSProperties } from 'vue'
import type { Size } from '../../core/types'
import { font, type Look } from '../box/boxStyles'
import type { MoreLink, RecordLinkOptions } from '../links/styleLink'
import type { ListFieldConfig } from './fieldValues'

/** What the widgets that list records have in common. */
export interface RecordListOptions extends RecordLinkOptions {
  fieldA?: ListFieldConfig
  fieldB?: ListFieldConfig
  fieldC?: ListFieldConfig
  fieldD?: ListFieldConfig
  fieldE?: ListFieldConfig
  fieldF?: ListFieldConfig
  more?: MoreLink
  /** "1": an empty list shows nothing. */
  hideNoData?: string
  listStyleType?: string
  listNumber?: Size
}

/** What a title binding sets apart for the first row, to be laid over the title's style. */
export const firstRowFont = ({ firstFontColor, firstFontWeight, firstFontSize }: Look): CSSProperties =>
  font({ fontColor: firstFontColor, fontWeight: firstFontWeight, fontSize: firstFontSize || undefined })

/** So many cells a line; one unless the designer gave a number. */
export const cellsPerLine = (count: unknown) => Math.max(Math.floor(Number(count)) || 1, 1)
