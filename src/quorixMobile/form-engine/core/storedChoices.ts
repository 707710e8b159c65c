// Options for a field whose list cannot be fetched, made from its value and the display text stored with it.
import { isRecord } from '@/common/json'
import { asText } from '@/common/text/asText'
import type { ChoiceOption } from './types'

interface Chosen {
  value: unknown
  label?: string
}

/** The text is the labels joined by commas. A label may hold one itself, so the last takes what is left. */
function labelledValues(values: unknown[], text: string): Chosen[] {
  if (!text) return values.map((value) => ({ value }))
  const parts = text.split(',')
  return values.map((value, index) => ({
    value,
    label: index < values.length - 1 ? (parts[index] ?? '') : parts.slice(index).join(','),
  }))
}

/** Typed entries read "label：text,label：text", and it is their types that were chosen. */
function labelledTypes(rows: Record<string, unknown>[], text: string): Chosen[] {
  let rest = text
  return rows.map(({ type, value }) => {
    const ending = `：${asText(value)}`
    const end = value ? rest.indexOf(ending) : -1
    if (end < 0) return { value: type }
    const label = rest.slice(0, end)
    rest = rest.slice(end + ending.length + ','.length)
    return { value: type, label }
  })
}

/** The options, and each chosen value that they lack: labelled from `storedText`, or else by itself. */
export function withChosen(options: ChoiceOption[], stored: unknown, storedText?: unknown): ChoiceOption[] {
  const entries: unknown[] = [stored].flat()
  const text = asText(storedText)
  const chosen = entries.every(isRecord) ? labelledTypes(entries, text) : labelledValues(entries, text)
  const lacking = chosen.flatMap(({ value, label }) => {
    const isValue = typeof value === 'number' || (typeof value === 'string' && value !== '')
    const isLacking = isValue && !options.some((option) => option.value === value)
    return isLacking ? [{ value, label: label ?? String(value) }] : []
  })
  return [...options, ...lacking]
}
