// Trees from which users pick a target (目标), that is, a goal that people work towards. Each tree belongs to a
// record.
import type { TargetTreeQuery } from '@/quorixMobile/foundation/api/targetApi'
import type { TargetTreeItem } from '@/quorixMobile/foundation/types/target'
import type { WorkTreeQuery } from '@/quorixMobile/work/types/target'
import { memberListEntry, nameOf } from '../../world/people'
import { findTarget, targetPathOf, targetTreesOfRecord, targetsOf } from '../../world/targets'
import type { Target } from '../../world/workTypes'
import { findRecord } from '../records/recordStore'
import { defineService, ok, pageOf } from '../service'
import { meetsTime } from '../timeCondition'

export default defineService('units', (app, db) => {
  const named = (ids: string[]) =>
    ids.map((id) => ({ ...memberListEntry(db, id), identityName: nameOf(db, id) }))
  const childrenOf = (itemId: string) => targetsOf(db).filter(({ parentId }) => parentId === itemId)

  function row(target: Target, hasLoadChildren: boolean): TargetTreeItem {
    const { itemId, itemName, leaderIds, partyIds, itemPlanStartTime, itemPlanEndTime } = target
    const children = childrenOf(itemId)
    return {
      ...{ itemId, itemName, itemPlanStartTime, itemPlanEndTime, hasLoadChildren },
      leaderList: named(leaderIds),
      partyList: named(partyIds),
      workPath: targetPathOf(db, itemId),
      hasChildren: children.length > 0,
      childrenList: hasLoadChildren ? children.map((child) => row(child, false)) : [],
    }
  }

  function matches(target: Target, query: WorkTreeQuery): boolean {
    const { menuId, menuIdList = menuId ? [menuId] : [], workTitle = '', leaderList = [] } = query
    const record = findRecord(db, target.businessId ?? '')
    return (
      !target.parentId &&
      menuIdList.includes(record?.menuId ?? '') &&
      target.itemName.includes(workTitle) &&
      (!leaderList.length || target.leaderIds.some((id) => leaderList.includes(id))) &&
      meetsTime(query, target.itemPlanStartTime ?? target.createDate, target.itemPlanEndTime)
    )
  }

  app.post('/target/auth/work/assemble/queryWorkTreeForPage', async (c) => {
    const query = await c.req.json<WorkTreeQuery>()
    const page = pageOf(
      c,
      targetsOf(db).filter((target) => matches(target, query)),
    )
    // Every third row already contains its children. For all other rows, the client has to load the children
    // later. The real server also mixes both kinds of rows.
    return ok({ ...page, list: page.list.map((target, index) => row(target, index % 3 === 0)) })
  })

  /**
   * Without a search, returns the first level of the tree. With a search, returns all matching targets, at
   * any level of the tree.
   */
  function firstLevel({ rootItemId, itemName, leaderList, partyList }: TargetTreeQuery) {
    const below = targetTreesOfRecord(db, rootItemId).filter(({ parentId }) => parentId)
    const isAmong = (wanted: string[], ids: string[]) =>
      !wanted.length || wanted.some((id) => ids.includes(id))
    if (!itemName && !leaderList.length && !partyList.length)
      return below.filter(({ parentId }) => !findTarget(db, parentId)?.parentId)
    return below.filter(
      (target) =>
        target.itemName.includes(itemName) &&
        isAmong(leaderList, target.leaderIds) &&
        isAmong(partyList, target.partyIds),
    )
  }

  app.post('/target/auth/item/query/tree', async (c) => {
    const query = await c.req.json<{ parentItemId: string } | TargetTreeQuery>()
    if ('parentItemId' in query) return ok(childrenOf(query.parentItemId).map((target) => row(target, false)))
    // The second row already contains its children, and the third row has no path. Clients must handle both
    // cases.
    const rows = firstLevel(query).map((target, index) => row(target, index === 1))
    return ok(rows.map((one, index) => (index === 2 ? { ...one, workPath: undefined } : one)))
  })
})
