import { readableValues } from '@/quorixMobile/foundation/records/recordFields'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import { textIfSet, margins, px, styleOf, type Look } from '../../shared/box/boxStyles'
import type { RecordButton } from '../../shared/buttons/recordButtons'

export interface ListedButton extends RecordButton {
  /** The file id of the picture. */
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
  /**
   * "1": a single button. "2": a button that opens a list of buttons. Some pages store a number instead of a
   * text.
   */
  buttonType?: string | number
  /** If "1", the button has no picture. */
  buttonStyle?: string | number
  buttonData?: RecordButton
  moreButtonList?: ListedButton[]
  /** The style of the buttons in the list. */
  moreButton?: Look
  labelName?: string
  buttonImage?: string
  clickDisabled?: string
  /**
   * If "1", the style depends on the record: the value of its field `bindModel` selects an entry of
   * `moreStyleList`.
   */
  bindActive?: string
  bindModel?: string
  moreStyleList?: BoundLook[]
}

/**
 * Returns the options of the button. If the record selects an entry of `moreStyleList` (see `bindActive`),
 * the settings of this entry replace the general ones.
 */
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
  styleOf({ color: textIfSet(labelColor), fontWeight: textIfSet(labelWeight), fontSize: px(labelFontSize) })

export const entryLabelStyle = ({ textColor, textFontWeight, textFontSize }: Look = {}) =>
  styleOf({ color: textIfSet(textColor), fontWeight: textIfSet(textFontWeight), fontSize: px(textFontSize) })
