import { isRecord } from '@/common/json'
import type { DictEntry } from '../../../foundation/api/systemApi'

/**
 * The selected region, for example a province, a city and a district. `label` contains their names and
 * `value` their codes, with the largest region first. Both are missing if the user has cleared the field.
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
