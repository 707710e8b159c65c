// A single target (a goal): its attributes, description, log and links to other targets. Every change adds an
// entry to the log.
import type { TargetBinding } from '@/quorixMobile/foundation/types/target'
import type { TargetItemDetails } from '@/quorixMobile/foundation/types/work'
import { mediaAddresses } from '../../data/mediaAddresses'
import { newId } from '../../world/db'
import { memberListEntry, nameOf } from '../../world/people'
import {
  boundTargetPairsOf,
  findTarget,
  noteTargetChange,
  rootTargetOf,
  targetLogOf,
  targetPathOf,
} from '../../world/targets'
import { STATUS_NAMES } from '../../world/workStatuses'
import type { StoredBinding, Target, WorkStatus } from '../../world/workTypes'
import { findRecord } from '../records/recordStore'
import { defineService, ok, pageOf, Refused } from '../service'

const ITEM = '/target/auth/item'
const BINDING = '/target/auth/binding'

type Body = Record<string, string> & { itemId: string }

/** The field that each operation changes, and the name of this field in the log. */
const ATTRIBUTES = {
  status: ['itemStatus', '状态'],
  progress: ['itemSpeedProgress', '进度'],
  startTime: ['itemPlanStartTime', '计划开始时间'],
  endTime: ['itemPlanEndTime', '计划结束时间'],
  finishedTime: ['itemFinishedTime', '完成时间'],
} as const

const PEOPLE = { leader: ['leaderIds', '负责人'], party: ['partyIds', '参与人'] } as const

function shownValue(key: string, value: string) {
  if (key === 'itemStatus') return STATUS_NAMES[value as WorkStatus] ?? value
  return key === 'itemSpeedProgress' ? `${value}%` : value.slice(0, 10)
}

export default defineService('units', (app, db) => {
  function targetOf(itemId: string): Target {
    const target = findTarget(db, itemId)
    if (!target) throw new Refused(404, '目标不存在')
    return target
  }

  /**
   * Returns a target whose attributes can be changed. Throws if the id belongs to a node that only groups
   * other nodes, because such a node has no attributes.
   */
  function changeable(itemId: string): Target {
    const target = targetOf(itemId)
    if (target.itemType !== '2') throw new Refused(400, '该节点不是目标，不能修改')
    return target
  }

  const personNamed = (identityId: string) => {
    const { userId, userPhoto } = memberListEntry(db, identityId)
    return { identityId, identityName: nameOf(db, identityId), userId, userPhoto }
  }

  app.get(`${ITEM}/queryItemMasterBriefById/:itemId`, (c) => {
    const target = targetOf(c.req.param('itemId'))
    const { itemId, itemName } = target
    const { itemId: rootItemId, businessId } = rootTargetOf(db, target)
    const menuId = businessId && findRecord(db, businessId)?.menuId
    return ok({ itemId, itemName, rootItemId, businessId, menuId, itemPath: targetPathOf(db, itemId) })
  })

  app.get(`${ITEM}/queryItemDetailsById/:itemId`, (c) => {
    const target = targetOf(c.req.param('itemId'))
    const { itemId, itemName, itemType, itemStatus, itemSpeedProgress, identityId, createDate } = target
    const { itemPlanStartTime, itemPlanEndTime, itemFinishedTime } = target
    const details: TargetItemDetails = {
      attr: {
        ...{ itemId, itemStatus, itemSpeedProgress, itemPlanStartTime, itemPlanEndTime, itemFinishedTime },
        itemStatusName: STATUS_NAMES[itemStatus],
      },
      base: { itemId, itemName, itemType, identityId, identityName: nameOf(db, identityId), createDate },
      leaderList: target.leaderIds.map(personNamed),
      partyList: target.partyIds.map(personNamed),
    }
    return ok(details)
  })

  for (const [operation, [key, name]] of Object.entries(ATTRIBUTES))
    app.post(`${ITEM}/attr/${operation}`, async (c) => {
      const { itemId, [key]: sent } = await c.req.json<Body>()
      const value = String(sent)
      Object.assign(changeable(itemId), { [key]: key === 'itemSpeedProgress' ? Number(value) : value })
      noteTargetChange(db, itemId, c.var.user.identityId, `把${name}改为 <b>${shownValue(key, value)}</b>`)
      return ok(true)
    })

  for (const [operation, [key, name]] of Object.entries(PEOPLE))
    app.post(`${ITEM}/user/${operation}`, async (c) => {
      const { itemId, userList } = await c.req.json<{ itemId: string; userList: string[] }>()
      changeable(itemId)[key] = userList
      const names = userList.map((id) => nameOf(db, id)).join('、') || '暂无'
      noteTargetChange(db, itemId, c.var.user.identityId, `把${name}改为 <b>${names}</b>`)
      return ok(true)
    })

  app.get(`${ITEM}/describe/get/:itemId`, (c) => {
    const { itemId, describe = '' } = targetOf(c.req.param('itemId'))
    const { cover } = mediaAddresses(c.var.port)
    const markup = describe.replace(/src="file:([^"]+)"/g, (_, fileId: string) => `src="${cover(fileId)}"`)
    return ok({ itemId, itemDescribe: markup, itemDescribeHtml: markup })
  })

  app.post(`${ITEM}/log/list`, async (c) => {
    const page = pageOf(c, targetLogOf(db, (await c.req.json<Body>()).itemId))
    const list = page.list.map(({ identityId, text, time }) => ({
      richText: `<b>${nameOf(db, identityId)}</b> ${text}`,
      operationDate: time,
    }))
    return ok({ ...page, list })
  })

  function bindingResponse({ id, sourceItemId, targetItemId }: StoredBinding): TargetBinding {
    return {
      ...{ id, sourceItemId, targetItemId },
      sourceItemName: targetOf(sourceItemId).itemName,
      sourceAllPathName: targetPathOf(db, sourceItemId),
      targetItemName: targetOf(targetItemId).itemName,
      targetAllPathName: targetPathOf(db, targetItemId),
    }
  }

  app.post(`${BINDING}/findBindingList/:itemId`, (c) => {
    const itemId = c.req.param('itemId')
    const of = (key: 'sourceItemId' | 'targetItemId') =>
      boundTargetPairsOf(db)
        .filter((binding) => binding[key] === itemId)
        .map(bindingResponse)
    return ok({ myBindingList: of('sourceItemId'), bindingMeList: of('targetItemId') })
  })

  app.post(`${BINDING}/save`, async (c) => {
    const { sourceItemId, targetItemId } = await c.req.json<StoredBinding>()
    if (sourceItemId === targetItemId) throw new Refused(400, '不能关联自己')
    const { itemName } = targetOf(targetItemId)
    boundTargetPairsOf(db).push({
      id: newId(db, 'binding'),
      sourceItemId: targetOf(sourceItemId).itemId,
      targetItemId,
    })
    noteTargetChange(db, sourceItemId, c.var.user.identityId, `关联了 <b>${itemName}</b>`)
    return ok(true)
  })

  app.delete(`${BINDING}/delete/:id`, (c) => {
    const bindings = boundTargetPairsOf(db)
    const binding = bindings.find(({ id }) => id === c.req.param('id'))
    if (!binding) throw new Refused(404, '关联不存在')
    bindings.splice(bindings.indexOf(binding), 1)
    const { itemName } = targetOf(binding.targetItemId)
    noteTargetChange(db, binding.sourceItemId, c.var.user.identityId, `解除了与 <b>${itemName}</b> 的关联`)
    return ok(true)
  })
})
