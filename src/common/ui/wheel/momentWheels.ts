import { moment, type Moment } from '../../time/moment'
import type { Wheel, WheelValue } from './wheels'

export type MomentKind = 'month' | 'date' | 'datetime' | 'time'

const UNITS = [
  { suffix: '年', first: 0, last: () => 9999 },
  { suffix: '月', first: 1, last: () => 12 },
  { suffix: '日', first: 1, last: (left: WheelValue[]) => momentOf(left).daysInMonth() },
  { suffix: '时', first: 0, last: () => 23 },
  { suffix: '分', first: 0, last: () => 59 },
]

/**
 * Which `UNITS` have a wheel, for each kind: the start and the end of a slice. For example, `date` has wheels
 * for year, month and day.
 */
const SPANS: Record<MomentKind, [number, number]> = {
  month: [0, 2],
  date: [0, 3],
  datetime: [0, 5],
  time: [3, 5],
}

const partsOf = (at: Moment) => [at.year(), at.month() + 1, at.date(), at.hour(), at.minute()]

function momentOf(parts: WheelValue[]): Moment {
  const [year = 0, month = 1, day = 1, hour = 0, minute = 0] = parts.map(Number)
  return moment(new Date(year, month - 1, day, hour, minute))
}

function numbers(first: number, last: number, suffix: string) {
  return Array.from({ length: last - first + 1 }, (_, offset) => {
    const value = first + offset
    return { value, text: String(value).padStart(2, '0') + suffix }
  })
}

/**
 * The bounds if the caller sets none. They include the birthday of every living person, and 2099-12-31, which
 * stands for "no end" on identity cards and licences.
 */
export const defaultBounds = (now: Moment) => ({
  min: now.subtract(120, 'year'),
  max: now.add(100, 'year'),
})

/**
 * Returns the wheels for a kind of moment. They only offer moments between the bounds. A time of day has no
 * bounds.
 */
export function momentWheels(kind: MomentKind, min: Moment, max: Moment): Wheel[] {
  const units = UNITS.slice(...SPANS[kind])
  if (kind === 'time') return units.map((unit) => numbers(unit.first, unit.last([]), unit.suffix))

  return units.map((unit, index) => (left) => {
    const limitAt = (bound: Moment) => {
      const parts = partsOf(bound)
      return left.every((value, at) => value === parts[at]) ? parts[index] : undefined
    }
    return numbers(limitAt(min) ?? unit.first, limitAt(max) ?? unit.last(left), unit.suffix)
  })
}

/**
 * Returns the values that the wheels show first. If `start` is outside the bounds, the nearer bound is used.
 */
export function wheelValuesOf(kind: MomentKind, start: Moment, min: Moment, max: Moment): number[] {
  const within = start.isBefore(min) ? min : start.isAfter(max) ? max : start
  return partsOf(kind === 'time' ? start : within).slice(...SPANS[kind])
}

/**
 * Returns the moment that the wheels show. Units without a wheel get their lowest value, for example the
 * first day of the month. A time of day gets today's date.
 */
export const momentOfWheels = (kind: MomentKind, values: WheelValue[]): Moment =>
  momentOf([...partsOf(moment()).slice(0, SPANS[kind][0]), ...values])
