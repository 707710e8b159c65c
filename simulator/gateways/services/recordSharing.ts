// What users need to tell others about a record: the data for a chat, the text for sharing, and a picture of
// the record's workflow.
import { findPerson, memberListEntry, nameOf } from '../../world/people'
import { findTarget } from '../../world/targets'
import type { Target } from '../../world/workTypes'
import { menuOf, recordOf, titleOf } from '../records/recordStore'
import { defineService, ok } from '../service'

const STEPS = ['发起申请', '部门负责人审批', '综合办公室办理', '归档']

function flowPicture(doneSteps: number): string {
  const steps = STEPS.map((name, index) => {
    const top = 40 + index * 110
    const [fill, ink] = index < doneSteps ? ['#007aff', '#fff'] : ['#eef1f5', '#1f2329']
    return `${index ? `<path d="M195 ${top - 54}v46m-6-8l6 8 6-8" fill="none" stroke="#8f959e"/>` : ''}
      <rect x="95" y="${top}" width="200" height="52" rx="10" fill="${fill}"/>
      <text x="195" y="${top + 32}" fill="${ink}" font-size="16" text-anchor="middle">${name}</text>`
  })
  return `<svg xmlns="http://www.w3.org/2000/svg" width="390" height="462" font-family="sans-serif">
    <rect width="390" height="462" fill="#fff"/>${steps.join('')}</svg>`
}

export default defineService('units', (app, db) => {
  function targetChat({ itemId, itemName, leaderIds, partyIds }: Target) {
    const briefTitle = itemName
    return {
      businessVariablesJson: JSON.stringify({ busId: itemId, router: 'msgItemDetails' }),
      linkResourceCode: 'TGT001',
      messageContent: JSON.stringify({ applicationName: '目标管理', briefTitle }),
      userList: [...leaderIds, ...partyIds].map((id) => memberListEntry(db, id)),
    }
  }

  function chatOf(id: string) {
    const target = findTarget(db, id)
    if (target) return targetChat(target)
    const record = recordOf(db, id)
    const creator = findPerson(db.everywhere, record.identityId)
    const userList = creator
      ? [{ identityId: creator.identityId, userId: creator.userId, userName: creator.realName }]
      : []
    return {
      businessVariablesJson: JSON.stringify({ businessId: id, menuId: record.menuId }),
      linkResourceCode: 'business-detail',
      messageContent: titleOf(db, record),
      userList,
    }
  }

  app.get('/erp/:route/auth/message/getBusinessArgs/:id', (c) =>
    ok(JSON.stringify(chatOf(c.req.param('id')))),
  )

  app.get('/erp/:route/auth/message/getMessageArgs/:id', (c) => {
    const { userList, ...businessArgs } = chatOf(c.req.param('id'))
    return ok({ businessArgs: JSON.stringify(businessArgs), userList })
  })

  app.post('/erp/:route/unauth/business/share/assembleShareData', async (c) => {
    const record = recordOf(db, (await c.req.json<{ businessId: string }>()).businessId)
    const shareTitle = titleOf(db, record)
    const shareDescribe = `${nameOf(db, record.identityId)}登记的${menuOf(db, record.menuId).meta.menuName}`
    return ok({ shareTitle, shareDescribe, shareMsmContent: `请查看：${shareTitle}`, shareLogo: '' })
  })

  for (const [operation, doneSteps] of Object.entries({ getSceneDiagramById: 0, getSceneDiagramWithLine: 2 }))
    app.get(`/erp/:route/auth/business/${operation}/:id`, (c) =>
      ok(`${new URL(c.req.url).origin}/erp/unauth/flowPicture/${doneSteps}`),
    )

  app.get('/erp/unauth/flowPicture/:doneSteps', (c) =>
    c.body(flowPicture(Number(c.req.param('doneSteps'))), 200, { 'Content-Type': 'image/svg+xml' }),
  )
})
