import type { Moment } from '@/common/time/moment'
import type { ScheduleOccurrence } from './listTypes'

export interface TimelineBlock {
  entry: ScheduleOccurrence
  hour: number
  /** In hours. */
  span: number
  /** Blocks that would cover each other stand side by side: this one in `lane` of `lanes`. */
  lane: number
  lanes: number
}

/** "00" to "24". */
export const HOURS = Array.from({ length: 25 }, (_, hour) => String(hour).padStart(2, '0'))

export const isWholeDay = (entry: ScheduleOccurrence) => entry.showDayTimeFlag === '1'

export const titleOf = (entry: ScheduleOccurrence) => entry.titleName || '无标题'

/** A row is 50 px high; the rest keeps two blocks apart. */
export const blockHeight = (span: number) => 49 * span

const hourOf = (clock?: string) => HOURS.indexOf(clock?.slice(0, 2) ?? '')

function shareLanes(blocks: TimelineBlock[]) {
  let group: TimelineBlock[] = []
  let laneEnds: number[] = []
  for (const block of blocks) {
    if (laneEnds.every((end) => end <= block.hour)) [group, laneEnds] = [[], []]
    const free = laneEnds.findIndex((end) => end <= block.hour)
    block.lane = free < 0 ? laneEnds.length : free
    laneEnds[block.lane] = block.hour + block.span
    group.push(block)
    for (const member of group) member.lanes = laneEnds.length
  }
}

/** The timed entries, hour by hour. Minutes are ignored, and no block is lower than half an hour. */
export function calculateTask(entries: ScheduleOccurrence[]): TimelineBlock[] {
  const timed = entries
    .filter((entry) => !isWholeDay(entry))
    .map((entry) => {
      const hour = hourOf(entry.showDayStartTime)
      return { entry, hour, span: Math.max(hourOf(entry.showDayEndTime) - hour, 0.5), lane: 0, lanes: 1 }
    })
  const blocks = HOURS.flatMap((_, hour) => timed.filter((block) => block.hour === hour))
  shareLanes(blocks)
  return blocks
}

/** "09:50-11:10" */
export const periodText = (entry: ScheduleOccurrence) =>
  isWholeDay(entry)
    ? '00:00-24:00'
    : [entry.showDayStartTime, entry.showDayEndTime].map((clock) => clock?.slice(0, 5)).join('-')

/** When a new memo begins, as its route says it: at the tapped hour, or else at the present time of day. */
export const newMemoTime = (day: Moment, hour: number | undefined, now: Moment) =>
  `${day.format('YYYY-M-D')}-${hour === undefined ? now.format('H:m') : `${HOURS[hour]}:00:00`}`
