import { moment } from '@/common/time/moment'
import { readMoment } from '@/common/time/readMoment'

export interface RecentGroup<Row> {
  /** The day as "YYYY-MM-DD". For the group of older rows, this is the day of its first row. */
  recentTime: string
  groupType: 'byDate' | 'more'
  list: Row[]
}

const DAYS_BY_DATE = 30

/**
 * Returns how many days lie between the first and the last group. Ignores the group of older rows if it has no
 * `recentTime`, because its first row has no valid date.
 */
function spanOf(all: RecentGroup<unknown>[]): number {
  const groups = all.filter(({ recentTime }) => recentTime)
  const [first, last] = [groups[0], groups[groups.length - 1]]
  return first && last ? Math.abs(moment(first.recentTime).diff(last.recentTime, 'day')) : 0
}

/**
 * Groups rows by the day on which they were last used, and keeps the order of the rows. When the groups cover
 * 30 days, all further rows go into one group "更早" (earlier). Rows without a valid date are also in this
 * group.
 */
export function groupByDayUsed<Row>(
  rows: Row[],
  usedAt: (row: Row) => string | undefined,
): RecentGroup<Row>[] {
  const groups: RecentGroup<Row>[] = []
  for (const row of rows) {
    const day = readMoment(usedAt(row))?.format('YYYY-MM-DD') ?? ''
    const groupType = day && spanOf(groups) < DAYS_BY_DATE ? 'byDate' : 'more'
    const group = groups.find(
      (other) => other.groupType === groupType && (groupType === 'more' || other.recentTime === day),
    )
    if (group) group.list.push(row)
    else groups.push({ recentTime: day, groupType, list: [row] })
  }
  return groups
}

export const headingOf = ({ groupType, recentTime }: RecentGroup<unknown>): string =>
  groupType === 'more' ? '更早' : recentTime
