// The machines of a factory. The sample pages about equipment show them.
import { sampleDay } from '../world/clock'

export const WORKSHOPS = {
  machining: '机加工车间',
  assembly: '装配车间',
  power: '动力站',
  store: '仓储中心',
  paint: '喷涂车间（筹建）',
}
export const KINDS = { lathe: '数控机床', press: '压力设备', lift: '起重设备', conveyor: '输送设备' }
export const STATES = { running: '运行中', idle: '待机', repair: '维修中' }
export const GRADES = { a: '关键设备', b: '重要设备', c: '一般设备' }

const MODELS = [
  { name: '立式加工中心', kind: 'lathe', workshop: 'machining' },
  { name: '螺杆空压机', kind: 'press', workshop: 'power' },
  { name: '桥式起重机', kind: 'lift', workshop: 'assembly' },
  { name: '数控车床', kind: 'lathe', workshop: 'machining' },
  { name: '滚筒输送线', kind: 'conveyor', workshop: 'store' },
  { name: '液压压装机', kind: 'press', workshop: 'assembly' },
  { name: '电动葫芦', kind: 'lift', workshop: 'machining' },
] as const

const KEEPERS = ['identity-liqiang', 'identity-zhangmin', 'identity-chenjie']

export interface Machine {
  id: string
  name: string
  code: string
  /** The workshop in which the machine is. The paint shop (`paint`) has no machines yet. */
  workshop: keyof typeof WORKSHOPS
  kind: keyof typeof KINDS
  state: keyof typeof STATES
  grade: keyof typeof GRADES
  keeperId: string
  /** The day of the next inspection. For some machines this day has already passed. */
  dueDay: string
  /** The hours of operation in the current month. */
  runningHours: number
  repairs: number
  metresAway: number
}

function stateOf(index: number) {
  if (index % 9 === 2) return 'repair'
  return index % 5 === 3 ? 'idle' : 'running'
}

export const machines = (): Machine[] =>
  Array.from({ length: 46 }, (_, index) => {
    const { name, kind, workshop } = MODELS[index % MODELS.length] ?? MODELS[0]
    return {
      id: `machine-${index + 1}`,
      name: `${Math.floor(index / MODELS.length) + 1}号${name}`,
      code: `QH-${1001 + index}`,
      workshop,
      kind,
      state: stateOf(index),
      grade: (['a', 'c', 'b', 'c'] as const)[index % 4] ?? 'c',
      keeperId: KEEPERS[index % KEEPERS.length] ?? '',
      dueDay: sampleDay(((index * 37) % 200) - 20),
      runningHours: 60 + ((index * 53) % 340),
      repairs: (index * 7) % 4,
      metresAway: 30 + ((index * 41) % 600),
    }
  })

/**
 * The conditions by which the user filters the machines on a page. A condition that the user has not set is
 * empty. Dates look like "2025/06/18 00:00:00".
 */
export interface MachineFilter {
  workshop?: string | null
  state?: string | null
  kinds?: string[]
  grade?: string
  keyword?: string
  dueFrom?: string
  dueTo?: string
  /** Can contain "overdue" (the inspection day has passed) and "repaired" (there was at least one repair). */
  marks?: string[]
}

export const isOverdue = ({ dueDay }: Machine) => dueDay < sampleDay(0)

const dayOf = (instant: string) => instant.slice(0, 10).replaceAll('/', '-')

export function meetsFilter(machine: Machine, filter: MachineFilter): boolean {
  const { kinds, keyword, dueFrom, dueTo, marks } = filter
  return [
    (['workshop', 'state', 'grade'] as const).every((key) => !filter[key] || filter[key] === machine[key]),
    !kinds?.length || kinds.includes(machine.kind),
    !keyword || `${machine.name} ${machine.code}`.includes(keyword.trim().toUpperCase()),
    !dueFrom || machine.dueDay >= dayOf(dueFrom),
    !dueTo || machine.dueDay <= dayOf(dueTo),
    !marks?.includes('overdue') || isOverdue(machine),
    !marks?.includes('repaired') || machine.repairs > 0,
  ].every(Boolean)
}
