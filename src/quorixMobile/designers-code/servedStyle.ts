import { markRaw } from 'vue'
import { readJsonRecord, withoutUnset } from '@/common/json'
import { trustDefinition } from './scripts'

/** The style definition in a stored text, which runs no script; nothing when there is none that can be read. */
export function storedStyle<Definition extends object = object>(
  text?: string | null,
): Definition | undefined {
  const definition = readJsonRecord<Definition>(text)
  return definition && markRaw(withoutUnset(definition))
}

/**
 * The style definition in a text that a style endpoint or the shell served, with the right to run its scripts;
 * nothing when there is no text. Throws on one that cannot be read.
 */
export function servedStyle<Definition extends object = object>(
  text?: string | null,
): Definition | undefined {
  if (!text) return undefined
  const definition = storedStyle<Definition>(text)
  if (!definition) throw new Error('The style definition cannot be read.')
  return trustDefinition(definition)
}
