// What a report's `formDataJson` holds. A member wrote it, so it may be anything; what cannot be read is empty.
import { isRecord, readJsonList, readJsonRecord } from '@/common/json'
import { readDefinition } from '@/quorixMobile/form-engine/core/readDefinition'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'
import { readPairs, type FormPair } from '@/quorixMobile/foundation/work/readPairs'

export interface ReportFile {
  id: string
  name: string
}

export interface ReportField extends FormPair {
  /** Only of a field that holds files, whose `value` is then not for reading. */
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

/** The definition is never marked as trusted: it runs no scripts or style sheets, and sends no requests. */
export function reportForm(formDataJson?: string) {
  const { structure, businessdata } = readJsonRecord(formDataJson) ?? {}
  const definition = readDefinition(structure)
  if (!definition || !Array.isArray(definition.list)) return undefined
  return { definition, values: readJsonRecord<FieldValues>(businessdata) ?? {} }
}
