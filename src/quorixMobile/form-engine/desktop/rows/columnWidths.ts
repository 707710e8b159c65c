import type { FormWidget } from '../../core/types'
import { isRange, pickerKindOf } from '../field/dates/kitDates'

/**
 * The smallest width at which a field type can be read and edited, in pixels. It includes the padding of the
 * cell.
 */
const LEAST_WIDTHS: Record<string, number> = {
  associationinput: 300,
  baiduMap: 320,
  businessinput: 180,
  cascader: 200,
  enterprise: 180,
  evaluate: 200,
  fileupload: 300,
  fuwenben: 420,
  number: 180,
  numberrange: 250,
  organ: 180,
  progress: 200,
  provinceCityArea: 240,
  quickreply: 180,
  slider: 300,
  table: 420,
  targetselect: 180,
  textarea: 180,
  validatecode: 240,
}
const USUAL_WIDTH = 140
const UNIT = 50

function dateWidth({ type, options }: FormWidget) {
  const kind = pickerKindOf(options.type || 'date')
  const hasTime = kind.startsWith('datetime')
  const isOneDate = type === 'daterange' ? options.selectType === '2' : !isRange(kind)
  if (isOneDate) return hasTime ? 230 : 170
  // One control for both dates is narrower than two controls.
  if (type === 'date') return hasTime ? 430 : 270
  return hasTime ? 480 : 360
}

/** Returns the minimum width of a column for which the administrator has not set a width. */
export function leastWidth(column: FormWidget): number {
  const { type, options } = column
  if (type === 'date' || type === 'daterange') return dateWidth(column)
  if (type === 'time') return options.isRange ? 240 : USUAL_WIDTH
  if (type === 'select' && options.multiple) return 180
  return (LEAST_WIDTHS[type] ?? USUAL_WIDTH) + (options.unit ? UNIT : 0)
}
