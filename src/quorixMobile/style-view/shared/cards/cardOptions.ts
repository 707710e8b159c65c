import type { Look } from '../box/boxStyles'
import type { ListFieldConfig } from '../fields/fieldValues'
import type { StyleLink } from '../links/styleLink'
import type { TextStyleConfig } from '../text/textStyleConfig'

interface IconButton extends Look {
  link?: StyleLink
}

export interface CardLinesOptions {
  dynamicFlag?: boolean
  /** The box around the lines. */
  dynamic?: Look
  dynamicField?: TextStyleConfig
}

export interface ActionCardOptions extends CardLinesOptions {
  /** The card's box. */
  listStyle?: Look
  /** The bar before the title. */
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

/** One labelled line of a card, as it is drawn. */
export interface CardLine {
  label?: string
  value?: unknown
  fontColor?: string
  advFun?: string | string[]
}

/** Lines that name the keys of a data source's row. */
export interface KeyedLinesOptions extends CardLinesOptions {
  dynamicList?: { list?: { label?: string; model?: string }[] }
}

export const keyedLines = ({ dynamicList }: KeyedLinesOptions, row: Record<string, unknown>): CardLine[] =>
  (dynamicList?.list ?? [])
    .filter(({ label }) => label)
    .map(({ label, model = '' }) => ({ label, value: row[model] }))

/** A line that is bound to a field of a record. */
export interface BoundLine extends ListFieldConfig, Omit<CardLine, 'value'> {
  /** The key under which links find the line's value. */
  optionName?: string
}

export interface RecordCardOptions extends ActionCardOptions {
  titleContent?: ListFieldConfig
  dynamicDataList?: BoundLine[]
}
