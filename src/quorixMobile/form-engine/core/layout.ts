import { addUnit } from '@/common/ui/addUnit'
import type { FormConfig, WidgetOptions } from './types'

const LAYOUT_ONLY = new Set([
  'table',
  'blocktitle',
  'divider',
  'text',
  'button',
  'notice',
  'imgnotice',
  'html',
])

/** Types whose item has no label on the phone, and stays where empty fields are dropped. */
export const isLayoutOnly = (type: string) => LAYOUT_ONLY.has(type)

export const hasTopLabels = (config: FormConfig) =>
  (config.mobileLabelPosition || config.labelPosition) === 'top'

/** The box of a grid or sub-form on the phone: the right margin also rounds its corners. */
export const mobileBoxStyle = (options: WidgetOptions) => ({
  background: options.mobileBackgroundColor,
  marginTop: addUnit(options.mobileMarginTop),
  marginBottom: addUnit(options.mobileMarginBottom),
  marginLeft: addUnit(options.mobileMarginLeft),
  marginRight: addUnit(options.mobileMarginRight),
  borderRadius: addUnit(options.mobileMarginRight),
  overflow: options.mobileMarginRight ? 'hidden' : undefined,
})
