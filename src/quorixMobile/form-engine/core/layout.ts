import { addUnit } from '@/common/ui/addUnit'
import type { FormConfig, WidgetOptions } from './types'

const UNLABELLED_TYPES = new Set([
  'table',
  'blocktitle',
  'divider',
  'text',
  'button',
  'notice',
  'imgnotice',
  'html',
])

/**
 * True for types that have no label on the phone, such as a divider or a button. Fields of these types stay
 * visible even if the form hides its empty fields.
 */
export const isUnlabelledOnMobile = (type: string) => UNLABELLED_TYPES.has(type)

export const hasTopLabelsOnMobile = (config: FormConfig) =>
  (config.mobileLabelPosition || config.labelPosition) === 'top'

/**
 * Returns the style of a grid or sub-form on the phone. The setting for the right margin also sets the radius
 * of the corners.
 */
export const mobileContainerStyle = (options: WidgetOptions) => ({
  background: options.mobileBackgroundColor,
  marginTop: addUnit(options.mobileMarginTop),
  marginBottom: addUnit(options.mobileMarginBottom),
  marginLeft: addUnit(options.mobileMarginLeft),
  marginRight: addUnit(options.mobileMarginRight),
  borderRadius: addUnit(options.mobileMarginRight),
  overflow: options.mobileMarginRight ? 'hidden' : undefined,
})
