// Finds the items of a user's work collection that match a query, and sorts them.
import type { WorkAssembleQuery } from '@/quorixMobile/foundation/types/work'
import type { Db } from '../service'
import { meetsTime } from '../timeCondition'
import { marksOf } from './workMarks'
import { workCollectionOf, type Work } from './workStore'

const OTHER_STATUS = '-1'

/**
 * Returns true if `wanted` contains at least one of the values. Also returns true if `wanted` is empty or
 * missing, because the user has then set no filter.
 */
export const allows = (wanted: string[] | undefined, values: (string | undefined)[]) =>
  !wanted?.length || wanted.some((value) => values.includes(value))

const given = (value: string | undefined) => (value ? [value] : [])

function matches(work: Work, query: WorkAssembleQuery): boolean {
  const { workTitle, workStatus = '', menuId, identityId, createDate = '' } = work.item
  const { menuIdList = [], workCategoryList = [] } = query
  // Records are filtered by their menu, and everything else by its work category. The `menuId` of a task is
  // only the menu of the record to which the task belongs.
  const type = work.categoryId ?? menuId
  const created = {
    specificCondition: query.createdSpecificCondition,
    startTime: query.createdStartTime,
    endTime: query.createdEndTime,
  }
  return (
    workTitle.includes(query.workTitle ?? '') &&
    allows(given(query.parentWorkId), [work.parentId]) &&
    allows(query.workStatusList, [/^[1-4]$/.test(workStatus) ? workStatus : OTHER_STATUS]) &&
    allows([...menuIdList, ...workCategoryList], [type]) &&
    allows(given(query.menuId), [menuId]) &&
    allows(given(query.workCategory), [work.categoryId]) &&
    allows(query.leaderList, work.leaderIds) &&
    allows(query.partyList, work.partyIds) &&
    allows(query.createdList, [identityId]) &&
    meetsTime(query, work.start ?? createDate, work.end) &&
    meetsTime(created, createDate)
  )
}

function listOfKind(db: Db, identityId: string, { quickFilter, labelId = '' }: WorkAssembleQuery): Work[] {
  const all = workCollectionOf(db, identityId)
  const { followed, pinned, used, labelled } = marksOf(db, identityId)
  const among = (ids: { has(id: string): boolean } | undefined) =>
    all.filter(({ item }) => ids?.has(item.workId))
  switch (quickFilter) {
    case '001':
      return among(followed)
    case '002':
      return among(used).sort((a, b) =>
        (b.item.lastOperateTime ?? '').localeCompare(a.item.lastOperateTime ?? ''),
      )
    case '003':
      return [...pinned].reverse().flatMap((workId) => all.filter(({ item }) => item.workId === workId))
    case '004':
      return among(labelled.get(labelId))
    case '005':
      return all.filter(({ item, leaderIds }) => [item.identityId, ...leaderIds].includes(identityId))
    default:
      return all
  }
}

export const queryWork = (db: Db, identityId: string, query: WorkAssembleQuery) =>
  listOfKind(db, identityId, query)
    .filter((work) => matches(work, query))
    .map(({ item }) => item)
