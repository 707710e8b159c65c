import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { Size } from '../../core/types'
import type { ListFieldConfig } from '../../shared/fields/fieldValues'
import { cellsPerLine } from '../../shared/fields/recordListOptions'
import type { FieldRow } from '../../shared/fields/useFieldRows'
import type { RecordLinkOptions, StyleLink } from '../../shared/links/styleLink'
import type { TextStyleConfig } from '../../shared/text/textStyleConfig'

/** The three captions: above, beside and below the picture. */
export interface Captions {
  showTop?: boolean
  topText?: string
  topTextStyle?: TextStyleConfig
  showText?: boolean
  text?: string
  textStyle?: TextStyleConfig
  flexDirection?: string
  showOther?: boolean
  otherText?: string
  otherTextStyle?: TextStyleConfig
}

export interface FixedPicture extends Captions, StyleLink {
  fileId?: string
  /** A tap enlarges the picture and runs no link. */
  previewImage?: unknown
}

export interface PictureItem extends FixedPicture {
  srcUrl?: string
  /** The record that a tap opens. A picture without one runs its own link. */
  record?: Partial<BusinessRecord>
}

type CaptionField = ListFieldConfig & { textStyle?: TextStyleConfig }

export interface ShufflingOptions extends RecordLinkOptions {
  fileData?: FixedPicture[]
  /** Shown in place of an empty page of records. */
  defFileData?: FixedPicture[]
  fieldA?: ListFieldConfig
  /** Where its value counts as true, the record's picture opens enlarged. */
  fieldB?: ListFieldConfig
  unitShowTopText?: boolean
  fieldTop?: CaptionField
  unitShowText?: boolean
  fieldDesc?: CaptionField
  unitShowOtherText?: boolean
  fieldOther?: CaptionField
  unitFlexDirection?: string
  autoplay?: boolean
  interval?: Size
  indicatorFlag?: boolean
  indicatorPosition?: string
  direction?: string
  /** Pictures a page. */
  shufflingNum?: Size
  /** Pages are `shufflingWidth` wide, and do not loop. */
  setWidth?: boolean
  shufflingWidth?: Size
}

export const RECORD_PAGE = '3'
export const ONE_RECORD = '5'

export const PICTURE_SLOTS = {
  pictures: 'pictures',
  srcUrl: 'picture',
  previewImage: 'raw',
  topText: 'text',
  text: 'text',
  otherText: 'text',
} as const

/** Only what is shown is bound, since a binding may cost a request. */
export function bindingsOf(options: ShufflingOptions) {
  if (options.initDataType === ONE_RECORD) return { pictures: options.fieldA }
  if (options.initDataType !== RECORD_PAGE) return {}
  return {
    srcUrl: options.fieldA,
    previewImage: options.fieldB,
    topText: options.unitShowTopText ? options.fieldTop : undefined,
    text: options.unitShowText ? options.fieldDesc : undefined,
    otherText: options.unitShowOtherText ? options.fieldOther : undefined,
  }
}

export const recordPicture = (
  row: FieldRow<typeof PICTURE_SLOTS>,
  options: ShufflingOptions,
): PictureItem => ({
  record: row,
  srcUrl: row.srcUrl,
  previewImage: row.previewImage,
  showTop: options.unitShowTopText,
  topText: row.topText,
  topTextStyle: options.fieldTop?.textStyle,
  showText: options.unitShowText,
  text: row.text,
  textStyle: options.fieldDesc?.textStyle,
  flexDirection: options.unitShowText ? options.unitFlexDirection : undefined,
  showOther: options.unitShowOtherText,
  otherText: row.otherText,
  otherTextStyle: options.fieldOther?.textStyle,
})

export function inPages<Item>(items: Item[], perPage: unknown): Item[][] {
  const size = cellsPerLine(perPage)
  const length = Math.ceil(items.length / size)
  return Array.from({ length }, (_, page) => items.slice(page * size, (page + 1) * size))
}
