// The figures, the ranking and the guide that the equipment pages show.
import { isOverdue, KINDS, machines, meetsFilter } from '../../data/equipmentLedger'
import type { Machine, MachineFilter } from '../../data/equipmentLedger'
import { mediaAddresses } from '../../data/mediaAddresses'
import { defineService, ok, pageOf } from '../service'

const sumOf = (found: Machine[], key: 'runningHours' | 'repairs') =>
  found.reduce((sum, machine) => sum + machine[key], 0)

export default defineService('units', (app, db) => {
  const machinesOf = (filter: MachineFilter) => db(machines).filter((machine) => meetsFilter(machine, filter))

  app.post('/portal/auth/ledger/figures', async (c) => {
    const found = machinesOf(await c.req.json<MachineFilter>())
    const count = (test: (machine: Machine) => boolean) => found.filter(test).length
    return ok({
      total: found.length,
      running: count(({ state }) => state === 'running'),
      idle: count(({ state }) => state === 'idle'),
      repair: count(({ state }) => state === 'repair'),
      crucial: count(({ grade }) => grade === 'a'),
      overdue: count(isOverdue),
      runningHours: sumOf(found, 'runningHours'),
      repairs: sumOf(found, 'repairs'),
      kinds: Object.entries(KINDS)
        .map(([key, name]) => ({ name, value: count(({ kind }) => kind === key) }))
        .filter(({ value }) => value),
    })
  })

  app.post('/portal/auth/ledger/ranking', async (c) => {
    const { by, ...filter } = await c.req.json<MachineFilter & { by?: string }>()
    const key = by === 'repairs' ? by : 'runningHours'
    return ok(
      pageOf(
        c,
        machinesOf(filter).sort((a, b) => b[key] - a[key]),
      ),
    )
  })

  app.get('/portal/auth/ledger/guide', (c) => {
    const { stream, cover } = mediaAddresses(c.var.port)
    return ok({ title: '设备点检三步', media: { url: stream, cover: cover('site-factory') } })
  })
})
