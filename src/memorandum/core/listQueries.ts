// Builds the queries of the memo list, the search and the batch list. They do not contain the page number and
// size, which are added to each request.
import type { MemoConditions, MemoListQuery } from './listTypes'

export type ListCriteria = Omit<MemoListQuery, 'pageNum' | 'pageSize'>

/** The conditions that the address of the batch list can contain. */
export type BatchConditions = Partial<Omit<MemoConditions, 'types'>>

export const noConditions = (): MemoConditions => ({
  startTime: '',
  endTime: '',
  importantDegree: [],
  labelIds: [],
  dataSources: [],
  types: [],
})

const narrowedBy = (conditions: Partial<MemoConditions>): ListCriteria => ({
  titleName: '',
  withAttac: '1',
  withLabel: '1',
  createStartTime: conditions.startTime,
  createEndTime: conditions.endTime,
  dataSources: conditions.dataSources,
  importDegrees: conditions.importantDegree,
  memoTypes: conditions.types,
  labelIds: conditions.labelIds,
})

/** Builds the query of the memo list. `conditions` is undefined until the user has applied a filter. */
export const ownListCriteria = (conditions?: MemoConditions): ListCriteria => ({
  ...narrowedBy(conditions ?? noConditions()),
  id: '',
  dealFlags: '1',
  content: conditions && '',
})

export const searchCriteria = (tab: string, content: string): ListCriteria => ({
  ...narrowedBy(noConditions()),
  id: '',
  dealFlags: tab === '1' ? '1' : '',
  content,
})

export const batchCriteria = (tab: string, conditions: BatchConditions): ListCriteria => ({
  ...narrowedBy(conditions),
  dealFlag: '0',
  dealFlags: tab === '1' ? '1' : undefined,
})
