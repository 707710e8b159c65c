import { isRecord } from '@/common/json'
import type { DictEntry } from '../../../foundation/api/systemApi'

/** The names and the codes from the top level down to a leaf. A cleared field has neither. */
export interface ProvinceCityAreaValue {
  label?: string[]
  value?: string[]
}

export const regionOf = (path: DictEntry[]): ProvinceCityAreaValue => ({
  label: path.map(({ label }) => label),
  value: path.map(({ value }) => value),
})

export function regionText(stored: unknown, mark = '-'): string {
  const { label, value } = isRecord(stored) ? stored : ({} as ProvinceCityAreaValue)
  return Array.isArray(value) && value.length && Array.isArray(label) ? label.join(mark) : ''
}
