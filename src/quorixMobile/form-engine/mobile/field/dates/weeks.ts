import isoWeek from 'dayjs/plugin/isoWeek'
import { moment, type Moment } from '@/common/time/moment'
import type { Wheel, WheelValue } from '@/common/ui/wheel/wheels'

moment.extend(isoWeek)

/**
 * Returns the Monday of a week. Week 1 is the week that contains 4 January, so its Monday may be in December.
 */
export const mondayOf = ([year, week]: WheelValue[]): Moment =>
  moment(new Date(Number(year), 0, 4))
    .startOf('isoWeek')
    .add(Number(week) - 1, 'week')

export const yearAndWeekOf = (day: Moment): number[] => [day.isoWeekYear(), day.isoWeek()]

function weeksOf(year: number) {
  const lastWeek = moment(new Date(year, 11, 28)).isoWeek()
  return Array.from({ length: lastWeek }, (_, index) => {
    const monday = mondayOf([year, index + 1])
    const days = [monday, monday.add(6, 'day')].map((day) => day.format('MM/DD')).join('-')
    return { value: index + 1, text: `第${index + 1}周(${days})` }
  })
}

/**
 * Returns a wheel with years, and a wheel with the weeks of the selected year. There are twenty years around
 * the current year. The year of `includedDay` is added if it is not one of them.
 */
export function weekWheels(includedDay: Moment, thisYear = moment().year()): Wheel[] {
  const around = Array.from({ length: 20 }, (_, index) => thisYear + 9 - index)
  const years = [...new Set([...around, includedDay.isoWeekYear()])].sort((a, b) => b - a)
  return [years.map((year) => ({ value: year, text: `${year}年` })), ([year]) => weeksOf(Number(year))]
}
