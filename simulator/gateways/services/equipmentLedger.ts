// The lists that the equipment pages load: machines, and the choices of their filters.
import {
  GRADES,
  isOverdue,
  KINDS,
  machines,
  meetsFilter,
  STATES,
  WORKSHOPS,
} from '../../data/equipmentLedger'
import type { Machine, MachineFilter } from '../../data/equipmentLedger'
import { now } from '../../world/clock'
import { nameOf } from '../../world/people'
import { defineService, ok, pageOf } from '../service'

const STATE_COLORS = { running: '#07a35a', idle: '#969aa3', repair: '#ed7b2f' }

const choices = (names: Record<string, string>) =>
  Object.entries(names).map(([value, label]) => ({ label, value }))

export default defineService('units', (app, db) => {
  const rowOf = (machine: Machine) => ({
    ...machine,
    workshopName: WORKSHOPS[machine.workshop],
    kindName: KINDS[machine.kind],
    stateName: STATES[machine.state],
    keeperName: nameOf(db.everywhere, machine.keeperId),
    distance: `${machine.metresAway} 米`,
    figures: [
      { labelName: `本月运行 ${machine.runningHours} 小时` },
      { labelName: `维修 ${machine.repairs} 次` },
    ],
    labels: [
      { labelName: STATES[machine.state], labelColor: STATE_COLORS[machine.state] },
      ...(isOverdue(machine) ? [{ labelName: '检验超期', labelColor: '#ee0a24' }] : []),
    ],
  })

  app.post('/portal/auth/ledger/machines', async (c) => {
    const filter = await c.req.json<MachineFilter>()
    const found = db(machines).filter((machine) => meetsFilter(machine, filter))
    return ok(pageOf(c, found.map(rowOf)))
  })

  app.get('/portal/auth/ledger/workshops', () => ok(choices({ '': '全部车间', ...WORKSHOPS })))
  app.get('/portal/auth/ledger/kinds', () => ok(choices(KINDS)))
  app.get('/portal/auth/ledger/grades', () => ok(choices(GRADES)))

  /**
   * Returns how busy each running machine is, in percent. The busiest machine is the first. The values change
   * with the time. They have the format of records, because a record list displays them.
   */
  app.get('/portal/auth/ledger/loads', (c) => {
    const readings = db(machines)
      .filter(({ state }) => state === 'running')
      .map(({ id, name, runningHours }) => ({
        id,
        name,
        load: 40 + ((runningHours * 7 + now().unix()) % 58),
      }))
      .sort((a, b) => b.load - a.load)
      .map(({ id, name, load }) => ({ id, showData: JSON.stringify({ name, load: `${load}%` }) }))
    return ok(pageOf(c, readings))
  })
})
