import { readableValues } from '@/quorixMobile/foundation/records/recordFields'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import { asIs, margins, px, styleOf, type Look } from '../../shared/box/boxStyles'
import type { RecordButton } from '../../shared/buttons/recordButtons'

export interface ListedButton extends RecordButton {
  /** A picture's file id. */
  buttonIcon?: string
  labelName?: string
}

interface BoundLook {
  value?: unknown
  backgroundColor?: string
  fontColor?: string
  label?: string
  disabled?: string
}

export interface CustomButtonOptions extends Look {
  /** "1" one button, "2" a list of them. Some definitions hold the number. */
  buttonType?: string | number
  /** "1": without a picture. */
  buttonStyle?: string | number
  buttonData?: RecordButton
  moreButtonList?: ListedButton[]
  /** The look of the list's entries. */
  moreButton?: Look
  labelName?: string
  buttonImage?: string
  clickDisabled?: string
  /** "1": the record's value under `bindModel` picks one of `moreStyleList`. */
  bindActive?: string
  bindModel?: string
  moreStyleList?: BoundLook[]
}

/** The options, with the look laid over them that the record's value picks. */
export function effectiveOptions(
  options: CustomButtonOptions,
  record?: Partial<BusinessRecord>,
): CustomButtonOptions {
  const { bindActive, bindModel, moreStyleList } = options
  const values = bindActive === '1' && readableValues(record)
  const look = values && bindModel && moreStyleList?.find(({ value }) => value === values[bindModel])
  if (!look) return options
  return {
    ...options,
    backgroundColor: look.backgroundColor || options.backgroundColor,
    labelColor: look.fontColor || options.labelColor,
    labelName: look.label || options.labelName,
    clickDisabled: look.disabled || options.clickDisabled,
  }
}

export const imageStyle = (look: Look = {}) => ({
  ...margins(look, 'imageMargin'),
  ...styleOf({ width: px(look.imageWidth), height: px(look.imageHeight) }),
})

export const labelStyle = ({ labelColor, labelWeight, labelFontSize }: Look) =>
  styleOf({ color: asIs(labelColor), fontWeight: asIs(labelWeight), fontSize: px(labelFontSize) })

export const entryLabelStyle = ({ textColor, textFontWeight, textFontSize }: Look = {}) =>
  styleOf({ color: asIs(textColor), fontWeight: asIs(textFontWeight), fontSize: px(textFontSize) })
