import type { Look } from '../box/boxStyles'
import type { ListFieldConfig } from '../fields/fieldValues'
import type { StyleLink } from '../links/styleLink'
import type { TextStyleConfig } from '../text/textStyleConfig'

interface IconButton extends Look {
  link?: StyleLink
}

export interface CardLinesOptions {
  dynamicFlag?: boolean
  /** The style of the box around the lines. */
  dynamic?: Look
  dynamicField?: TextStyleConfig
}

export interface ActionCardOptions extends CardLinesOptions {
  /** The style of the card's box. */
  listStyle?: Look
  /** Whether a coloured bar is displayed before the title. `block` contains its style. */
  blockShow?: boolean
  block?: Look
  titleShow?: boolean
  title?: TextStyleConfig & { titleName?: string }
  rightBtnAlign?: string
  editBtnShow?: boolean
  editBtn?: IconButton
  deleteBtnShow?: boolean
  deleteBtn?: IconButton
  textBtnShow?: boolean
  textBtn?: TextStyleConfig & { name?: string; link?: StyleLink }
}

/** One line of a card, with a label and a value. */
export interface CardLine {
  label?: string
  value?: unknown
  fontColor?: string
  advFun?: string | string[]
}

/**
 * The options of card lines that show values from a row of a data source. `model` is the key of the value in
 * this row.
 */
export interface KeyedLinesOptions extends CardLinesOptions {
  dynamicList?: { list?: { label?: string; model?: string }[] }
}

export const keyedLines = ({ dynamicList }: KeyedLinesOptions, row: Record<string, unknown>): CardLine[] =>
  (dynamicList?.list ?? [])
    .filter(({ label }) => label)
    .map(({ label, model = '' }) => ({ label, value: row[model] }))

/** A line that shows a field of a record. */
export interface BoundLine extends ListFieldConfig, Omit<CardLine, 'value'> {
  /** A name for the value of this line. Links use this name when they pass the value as a parameter. */
  optionName?: string
}

export interface RecordCardOptions extends ActionCardOptions {
  titleContent?: ListFieldConfig
  dynamicDataList?: BoundLine[]
}
