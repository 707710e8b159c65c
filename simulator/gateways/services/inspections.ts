// The data sources of the device list and of the inspection plan.
import { isOverdue, KINDS, machines, WORKSHOPS, type Machine } from '../../data/equipmentLedger'
import { plannedInspections, type Inspection } from '../../data/plannedInspections'
import { sampleDay } from '../../world/clock'
import { newId } from '../../world/db'
import { memberListEntry } from '../../world/people'
import { defineService, ok, pageOf, Refused } from '../service'

const BASE = '/portal/auth/inspection'

/** The types of devices. The factory has no boiler, so the type 锅炉 (boiler) is always empty. */
const CATEGORIES = Object.entries({ ...KINDS, boiler: '锅炉' }).map(([kind, kindName]) => ({
  kind,
  kindName,
}))

const isDueSoon = (machine: Machine) => !isOverdue(machine) && machine.dueDay <= sampleDay(30)
const DUE: Record<string, ((machine: Machine) => boolean) | undefined> = {
  overdue: isOverdue,
  soon: isDueSoon,
}

function deviceOf(machine: Machine) {
  const usualColor = isDueSoon(machine) ? '#b25a00' : '#6b717a'
  return {
    equipmentId: machine.id,
    name: machine.name,
    code: machine.code,
    workshopName: WORKSHOPS[machine.workshop],
    dueDay: machine.dueDay,
    dueColor: isOverdue(machine) ? '#ee0a24' : usualColor,
    warningStatus: isOverdue(machine) ? '2' : '1',
  }
}

export default defineService('units', (app, db) => {
  function rowWith<Row extends { id: string }>(rows: Row[], id: string): Row {
    const found = rows.find((row) => row.id === id)
    if (!found) throw new Refused(500, '记录不存在')
    return found
  }

  function planOf(plan: Inspection) {
    const { userName, userPhoto } = memberListEntry(db, plan.plannerId)
    return { ...deviceOf(rowWith(db(machines), plan.machineId)), ...plan, userName, userPhoto }
  }

  const drop = (plan: Inspection) => db(plannedInspections).splice(db(plannedInspections).indexOf(plan), 1)

  app.get(`${BASE}/devices`, (c) => {
    const { kind: chosen, due = '' } = c.req.query()
    const found = db(machines).filter(DUE[due] ?? (() => true))
    const groups = CATEGORIES.filter(({ kind }) => !chosen || kind === chosen).map((category) => ({
      ...category,
      devices: found.filter(({ kind }) => kind === category.kind).map(deviceOf),
    }))
    return ok({ kinds: CATEGORIES, groups })
  })

  app.get(`${BASE}/due`, (c) => {
    const due = db(machines)
      .filter(isDueSoon)
      .sort((a, b) => a.dueDay.localeCompare(b.dueDay))
    return ok(pageOf(c, due.map(deviceOf)))
  })

  app.get(`${BASE}/plans`, (c) => {
    const id = c.req.query('equipmentId')
    const plans = db(plannedInspections).filter(({ machineId }) => !id || machineId === id)
    return ok({ plans: plans.map(planOf), overdueCount: db(machines).filter(isOverdue).length })
  })

  /** Plans an inspection for each of the machines. A machine that already has a plan is skipped. */
  app.post(`${BASE}/plan`, async (c) => {
    const { ids } = await c.req.json<{ ids: string[] }>()
    for (const machine of ids.map((id) => rowWith(db(machines), id))) {
      if (db(plannedInspections).some(({ machineId }) => machineId === machine.id)) continue
      db(plannedInspections).unshift({
        id: newId(db, 'plan'),
        machineId: machine.id,
        kind: isOverdue(machine) ? '超期补检' : '定期检验',
        day: isOverdue(machine) ? sampleDay(1) : machine.dueDay,
        plannerId: c.var.user.identityId,
      })
    }
    return ok(true)
  })

  const changes: Record<string, (plan: Inspection) => unknown> = {
    remove: drop,
    hasten: (plan) => (plan.day = sampleDay(0)),
    finish(plan) {
      rowWith(db(machines), plan.machineId).dueDay = sampleDay(365)
      drop(plan)
    },
  }
  for (const [name, change] of Object.entries(changes))
    app.post(`${BASE}/${name}`, async (c) => {
      change(rowWith(db(plannedInspections), (await c.req.json<{ id: string }>()).id))
      return ok(true)
    })
})
