import { isRecord } from '@/common/json'
import type { DictEntry } from '../../../foundation/api/systemApi'

/**
 * The names and the codes of the chosen region on each level, from the top level down. Both are missing if
 * the field was cleared.
 */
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
