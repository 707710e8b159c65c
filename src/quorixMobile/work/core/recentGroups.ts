import { moment } from '@/common/time/moment'
import { readMoment } from '@/common/time/readMoment'

export interface RecentGroup<Row> {
  /** "YYYY-MM-DD"; of the group of older rows, the day of its first. */
  recentTime: string
  groupType: 'byDate' | 'more'
  list: Row[]
}

const DAYS_BY_DATE = 30

function spanOf(all: RecentGroup<unknown>[]): number {
  const groups = all.filter(({ recentTime }) => recentTime)
  const [first, last] = [groups[0], groups[groups.length - 1]]
  return first && last ? Math.abs(moment(first.recentTime).diff(last.recentTime, 'day')) : 0
}

/**
 * Rows by the day of their last use, in the order given. The span is that of the groups made so far, so the first
 * day beyond it still gets a group of its own. A row without a readable day counts as an older one.
 */
export function recentGroups<Row>(rows: Row[], usedAt: (row: Row) => string | undefined) {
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

export const headingOf = ({ groupType, recentTime }: RecentGroup<unknown>) =>
  groupType === 'more' ? '更早' : recentTime
