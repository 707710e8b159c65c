import type { FormConfig, Length, WidgetOptions } from './types'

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

/** A length option as a style length: a bare number is in pixels. */
export function addUnit(length: Length | null | undefined): string | undefined {
  if (length === undefined || length === null || length === '') return undefined
  return /^-?\d*\.?\d+$/.test(String(length)) ? `${length}px` : String(length)
}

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
