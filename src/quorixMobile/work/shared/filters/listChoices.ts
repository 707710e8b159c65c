import type { SelectedUser } from '@/common/types/people'
import { NO_TIME, timeCondition, type TimeFilter } from '@/quorixMobile/foundation/filters/timePresets'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'

/** What `WorkListFilter` hands to its list. */
export interface ListChoices {
  people: SelectedUser[]
  time: TimeFilter
  project?: Pick<BusinessRecord, 'id' | 'keywordValue'>
}

export const noChoices = (): ListChoices => ({ people: [], time: NO_TIME })

export const narrowsList = ({ people, time, project }: ListChoices) =>
  people.length > 0 || Boolean(project) || !['', '0'].includes(time.specificCondition)

/** Dates travel only with the custom preset, though the panel keeps them beside another. */
export const timeOf = ({ time }: ListChoices) =>
  timeCondition(time.specificCondition, time.minTime, time.maxTime)

export const idsOf = (people: SelectedUser[]) => people.map(({ identityId }) => identityId)
