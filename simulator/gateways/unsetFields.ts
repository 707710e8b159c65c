// A real service sends a field that is unset as null. The seeds leave it out, so it is added on answering.
import servedTypes from 'virtual:served-types'
import { isRecord } from '@/common/json'

const types = servedTypes.map(({ required, optional }) => ({
  required,
  optional,
  fields: new Set([...required, ...optional]),
}))

/** One field in common says nothing about a record. */
const LEAST_KNOWN = 2

/**
 * What the type of a record with these fields knows besides. That is the type whose required fields it has and which
 * knows most of its fields; among equals the smallest.
 */
function findUnset(names: string[]): string[] {
  let best = { known: LEAST_KNOWN - 0.5, unset: [] as string[] }
  for (const { required, optional, fields } of types) {
    const known = names.filter((name) => fields.has(name)).length
    if (known < best.known || !required.every((name) => names.includes(name))) continue
    const unset = optional.filter((name) => !names.includes(name))
    if (known > best.known || unset.length < best.unset.length) best = { known, unset }
  }
  return best.unset
}

const unsetByNames = new Map<string, string[]>()

function unsetBeside(names: string[]) {
  const key = names.join()
  const unset = unsetByNames.get(key) ?? findUnset(names)
  unsetByNames.set(key, unset)
  return unset
}

/** The same answer as a real service would send it. Texts, and so a record's own values, stay as they are. */
export function withUnsetFields<Answer>(answer: Answer): Answer {
  if (Array.isArray(answer)) return answer.map(withUnsetFields) as Answer
  if (!isRecord(answer)) return answer
  const fields = Object.entries(answer).filter(([, value]) => value !== undefined)
  return {
    ...Object.fromEntries(fields.map(([name, value]) => [name, withUnsetFields(value)])),
    ...Object.fromEntries(unsetBeside(fields.map(([name]) => name)).map((name) => [name, null])),
  } as Answer
}
