import { toDatePattern } from '@/common/time/formatTime'
import { moment } from '@/common/time/moment'

export { toDatePattern }

/** Formats with a designer's pattern. What cannot be read as a date is shown as it is. */
export function formatWidgetDate(date: Date | number | string | null | undefined, pattern: string): string {
  if (!date) return ''
  const read = moment(date)
  return read.isValid() ? read.format(toDatePattern(pattern)) : String(date)
}
