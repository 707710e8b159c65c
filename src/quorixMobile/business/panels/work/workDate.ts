import { formatTimeByPattern } from '@/common/time/formatTime'
import type { WorkProps } from './workProps'

const DAY = '{y}-{m}-{d}'
/** A date field's way of saying "today". */
const TODAY = '0-0-0'

/** A date field as a text: a text stays as it is. */
export function dateText(value: unknown): string {
  if (value instanceof Date || typeof value === 'number') return formatTimeByPattern(value, DAY)
  return typeof value === 'string' ? value : ''
}

/** The day that a date field asks for; today when it is empty. */
export function workDate(value: unknown): string {
  const text = dateText(value)
  return text && text !== TODAY ? text : dateText(new Date())
}

export const weekQuery = ({ values, identityId = '' }: WorkProps) => ({
  queryDate: workDate(values?.date_weekWorkTime),
  identityId,
})
