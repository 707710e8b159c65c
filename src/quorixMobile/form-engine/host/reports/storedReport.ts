// Reads the content of a report (`formDataJson`). Users write reports, so the content may be invalid. Invalid
// content counts as empty.
import { isRecord, readJsonList, readJsonRecord } from '@/common/json'
import { readDefinition } from '@/quorixMobile/form-engine/core/readDefinition'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'
import { readPairs, type FormPair } from '@/quorixMobile/foundation/work/readPairs'

export interface ReportFile {
  id: string
  name: string
}

export interface ReportField extends FormPair {
  /** Set if the field contains files. Display these files instead of `value`. */
  files?: ReportFile[]
}

const filesIn = (value: unknown): ReportFile[] =>
  (readJsonList(value) ?? [])
    .filter(isRecord)
    .filter(({ id, name }) => id && name)
    .map(({ id, name }) => ({ id: String(id), name: String(name) }))

export function reportFields(formDataJson?: string, emptyText?: string): ReportField[] {
  const entries = (readJsonList(formDataJson) ?? []).filter(isRecord)
  return readPairs(entries).map((pair, index) => {
    const entry = entries[index]
    if (entry?.type === 'file') return { ...pair, files: filesIn(entry.value) }
    const isMissing = !pair.value || pair.value === 'null'
    return emptyText && isMissing ? { ...pair, value: emptyText } : pair
  })
}

/**
 * Returns the form that is stored in a report, or undefined if it is invalid. Any member may have written
 * this form, so it is not marked as trusted. It therefore runs no scripts, uses no style sheets and sends no
 * requests.
 */
export function untrustedReportForm(formDataJson?: string) {
  const { structure, businessdata } = readJsonRecord(formDataJson) ?? {}
  const definition = readDefinition(structure)
  if (!definition || !Array.isArray(definition.list)) return undefined
  return { definition, values: readJsonRecord<FieldValues>(businessdata) ?? {} }
}
