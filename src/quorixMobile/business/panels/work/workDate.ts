import { formatTimeByPattern } from '@/common/time/formatTime'
import type { WorkProps } from './workProps'

const DAY = '{y}-{m}-{d}'
/** The value of a date field that means "today". */
const MEANS_TODAY = '0-0-0'

/** Returns the value of a date field as text. A text is returned without changes. */
export function formatDateUnlessText(value: unknown): string {
  if (value instanceof Date || typeof value === 'number') return formatTimeByPattern(value, DAY)
  return typeof value === 'string' ? value : ''
}

export const today = () => formatDateUnlessText(new Date())

/** Returns the day that is selected in a date field, or today if the field is empty. */
export function selectedDayOrToday(value: unknown): string {
  const text = formatDateUnlessText(value)
  return text && text !== MEANS_TODAY ? text : today()
}

export const weekQuery = ({ values, identityId = '' }: WorkProps) => ({
  queryDate: selectedDayOrToday(values?.date_weekWorkTime),
  identityId,
})
