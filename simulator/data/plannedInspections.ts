// The inspections that are planned for the machines of the equipment ledger.
import { sampleDay } from '../world/clock'

export interface Inspection {
  id: string
  machineId: string
  kind: '定期检验' | '超期补检'
  day: string
  plannerId: string
}

export const plannedInspections = (): Inspection[] => [
  {
    id: 'inspection-1',
    machineId: 'machine-1',
    kind: '超期补检',
    day: sampleDay(1),
    plannerId: 'identity-liqiang',
  },
  {
    id: 'inspection-2',
    machineId: 'machine-2',
    kind: '定期检验',
    day: sampleDay(9),
    plannerId: 'identity-zhangmin',
  },
]
