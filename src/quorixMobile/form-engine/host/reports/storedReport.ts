// Reads `formDataJson`, the content of a report. A member has written it, so it may contain anything. What
// cannot be read counts as empty.
import { isRecord, readJsonList, readJsonRecord } from '@/common/json'
import { readDefinition } from '@/quorixMobile/form-engine/core/readDefinition'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'
import { readPairs, type FormPair } from '@/quorixMobile/foundation/work/readPairs'

export interface ReportFile {
  id: string
  name: string
}

export interface ReportField extends FormPair {
  /** Only set if the field contains files. Its `value` is then not meant to be displayed. */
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
 * Returns the form of a report, or undefined if it cannot be read. Its definition is never marked as trusted,
 * because any member may have written it. So it runs no scripts or style sheets, and sends no requests.
 */
export function reportForm(formDataJson?: string) {
  const { structure, businessdata } = readJsonRecord(formDataJson) ?? {}
  const definition = readDefinition(structure)
  if (!definition || !Array.isArray(definition.list)) return undefined
  return { definition, values: readJsonRecord<FieldValues>(businessdata) ?? {} }
}
