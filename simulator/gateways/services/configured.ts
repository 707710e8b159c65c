// Operations whose addresses are configured in the sample menus and their buttons.
import type { FieldValues } from '@/quorixMobile/foundation/types/record'
import { nameOf } from '../../world/people'
import { changeRecord, liveRecordsOf, recordsNamed, titleOf } from '../records/recordStore'
import { defineService, ok } from '../service'

const CUSTOM = '/erp/:route/auth/custom'

/**
 * Returns the response for a refused operation. The client can only recognise the refusal by `data`, which is
 * false. The status is 200, as for a success.
 */
const declined = (message: string) => Response.json({ status: 200, message, data: false })

export default defineService('business', (app, db) => {
  app.get(`${CUSTOM}/sealDefaults`, () => ok({ keeper: nameOf(db, 'identity-zhangmin') }))

  app.post(`${CUSTOM}/notify`, () => ok(true))

  app.post(`${CUSTOM}/checkUniqueName`, async (c) => {
    const { input_name } = await c.req.json<FieldValues>()
    const isTaken = liveRecordsOf(db, 'menu-customer').some(({ values }) => values.input_name === input_name)
    return isTaken ? declined('已有同名客户') : ok(true)
  })

  app.post(`${CUSTOM}/checkActive`, async (c) => {
    const { businessData } = await c.req.json<{ businessData: FieldValues }>()
    return businessData.select_status === 'paused' ? declined('暂缓的客户不能设为重点') : ok(true)
  })

  app.post(`${CUSTOM}/setLevel`, async (c) => {
    const { businessIds, level } = await c.req.json<{ businessIds: string; level: string }>()
    const records = recordsNamed(db, businessIds).filter(({ values }) => values.radio_level !== level)
    for (const record of records) {
      changeRecord(record, { businessData: { radio_level: level }, showData: { radio_level: '重点' } })
      record.labelIds.push('label-important')
    }
    return records.length ? ok(true) : declined('已经是重点客户')
  })

  app.post(`${CUSTOM}/export`, async (c) => {
    const { businessIds } = await c.req.json<{ businessIds: string }>()
    const lines = recordsNamed(db, businessIds).map((record) => `${record.id},${titleOf(db, record)}`)
    return c.body(['编号,客户名称', ...lines].join('\n'), 200, {
      'Content-Type': 'text/csv; charset=utf-8',
      'Content-Disposition': `attachment; filename=${encodeURIComponent('客户.csv')}`,
    })
  })
})
