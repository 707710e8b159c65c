// The list of targets (goals). It is different for each user, because users can follow, label and hide
// targets.
import { asText } from '@/common/text/asText'
import type { WorkTargetItem, WorkTargetQuery } from '@/quorixMobile/work/types/target'
import { hiddenTargetIdsByIdentity } from '../../data/listedTargets'
import { categoryOfMenu } from '../../data/workCategories'
import { timeText } from '../../world/clock'
import { nameOf } from '../../world/people'
import { childTargetsOf, findTarget, rootTargetOf, targetPathOf } from '../../world/targets'
import { STATUS_NAMES } from '../../world/workStatuses'
import type { Target } from '../../world/workTypes'
import { findRecord, menuOf } from '../records/recordStore'
import { defineService, ok, pageOf } from '../service'
import { meetsTime } from '../timeCondition'
import { syncTargetListWithRecords } from '../work/syncTargetListWithRecords'
import { marksOf } from '../work/workMarks'
import { allows } from '../work/workQuery'

const WORK = '/target/auth/work'

export default defineService('units', (app, db) => {
  const recordOf = (target: Target) => findRecord(db, rootTargetOf(db, target).businessId ?? '')

  /**
   * Returns the number of a target. A child target has the number of its parent, followed by its position
   * among the children.
   */
  function numberOf(target: Target): string | undefined {
    const parent = findTarget(db, target.parentId)
    if (!parent) return recordOf(target)?.values.business_serial as string | undefined
    const number = numberOf(parent)
    return number && `${number}-${childTargetsOf(db, parent.itemId).indexOf(target) + 1}`
  }

  function targetResponse(target: Target, identityId: string): WorkTargetItem {
    const { itemId, itemStatus } = target
    const record = recordOf(target)
    const columns = record ? menuOf(db, record.menuId).columns.filter(({ titleType }) => !titleType) : []
    const fields = columns
      .map(({ titleKey, titleName }) => ({ name: titleName, value: asText(record?.texts[titleKey]) }))
      .filter(({ value }) => value)
    const serial = { name: '编号', value: numberOf(target) ?? null }
    return {
      workId: itemId,
      workTitle: target.itemName,
      workPath: targetPathOf(db, itemId),
      businessId: record?.id,
      menuId: record?.menuId,
      nodeTypeName: target.parentId ? '分解目标' : '目标',
      planStartTime: target.itemPlanStartTime,
      planEndTime: target.itemPlanEndTime,
      leaderList: target.leaderIds.map((id) => ({ identityName: nameOf(db, id) })),
      workCategoryName: categoryOfMenu(record?.menuId)?.categoryName,
      businessData: JSON.stringify([serial, ...fields]),
      progress: target.itemSpeedProgress,
      itemStatus,
      itemStatusName: STATUS_NAMES[itemStatus],
      followFlag: marksOf(db, identityId).followed.has(itemId) ? '1' : '0',
    }
  }

  function isOfKind(target: Target, { quickFilter, labelId = '' }: WorkTargetQuery, userId: string): boolean {
    const { followed, used, labelled } = marksOf(db, userId)
    const { itemId, identityId, leaderIds, partyIds } = target
    switch (quickFilter) {
      case '001':
        return followed.has(itemId)
      case '002':
        return used.has(itemId)
      case '004':
        return identityId === userId
      case '005':
        return leaderIds.includes(userId)
      case '006':
        return partyIds.includes(userId)
      case '008':
        return labelled.get(labelId)?.has(itemId) ?? false
      default:
        return true
    }
  }

  function matches(target: Target, query: WorkTargetQuery): boolean {
    const { itemName, createDate, itemPlanStartTime, itemPlanEndTime, itemFinishedTime = '' } = target
    const menuId = recordOf(target)?.menuId
    const finished = {
      specificCondition: query.finishedSpecificCondition,
      startTime: query.finishedStartTime,
      endTime: query.finishedEndTime,
    }
    return (
      itemName.includes(query.workTitle ?? '') &&
      allows(query.menuId ? [query.menuId] : query.menuIdList, [menuId]) &&
      allows(query.leaderList, target.leaderIds) &&
      allows(query.partyList, target.partyIds) &&
      allows(query.createdList, [target.identityId]) &&
      allows(query.itemStatusList, [target.itemStatus]) &&
      (query.showChildren !== '0' || !target.parentId) &&
      meetsTime(query, itemPlanStartTime ?? createDate, itemPlanEndTime) &&
      meetsTime(finished, itemFinishedTime)
    )
  }

  app.post(`${WORK}/target/queryWorkTargetForPage`, async (c) => {
    const query = await c.req.json<WorkTargetQuery>()
    const { identityId } = c.var.user
    const candidates = query.parentWorkId
      ? childTargetsOf(db, query.parentWorkId)
      : syncTargetListWithRecords(db)
    const hidden = db(hiddenTargetIdsByIdentity).get(identityId)
    const found = candidates.filter(
      (target) =>
        !hidden?.has(target.itemId) && isOfKind(target, query, identityId) && matches(target, query),
    )
    const page = pageOf(c, found)
    return ok({ ...page, list: page.list.map((target) => targetResponse(target, identityId)) })
  })

  for (const [operation, change] of [
    ['addFollow', (userId: string, id: string) => marksOf(db, userId).followed.add(id)],
    ['cancelFollow', (userId: string, id: string) => marksOf(db, userId).followed.delete(id)],
    ['addRecently', (userId: string, id: string) => marksOf(db, userId).used.set(id, timeText())],
  ] as const)
    app.post(`${WORK}/personal/${operation}/:workId`, (c) => {
      change(c.var.user.identityId, c.req.param('workId'))
      return ok(true)
    })

  app.post(`${WORK}/remove`, async (c) => {
    const { identityId } = c.var.user
    const { workIdList } = await c.req.json<{ workIdList: string[] }>()
    const hidden = db(hiddenTargetIdsByIdentity).get(identityId) ?? new Set()
    db(hiddenTargetIdsByIdentity).set(identityId, hidden)
    for (const workId of workIdList) hidden.add(workId)
    return ok(true)
  })
})
