import { markRaw } from 'vue'
import { readJsonRecord, withoutNullFields } from '@/common/json'
import { trustDefinition } from './scripts'

/**
 * Parses a stored style definition, and removes its settings that are null. Its scripts are not allowed to
 * run. Returns undefined if there is no text or it cannot be parsed.
 */
export function parseUntrustedStyle<Definition extends object = object>(
  text?: string | null,
): Definition | undefined {
  const definition = readJsonRecord<Definition>(text)
  return definition && markRaw(withoutNullFields(definition))
}

/**
 * Parses a style definition that a style endpoint or the native app has sent, and removes its settings that
 * are null. Its scripts are allowed to run. Returns undefined if there is no text. Throws if the text cannot
 * be parsed.
 */
export function parseTrustedStyleOrThrow<Definition extends object = object>(
  text?: string | null,
): Definition | undefined {
  if (!text) return undefined
  const definition = parseUntrustedStyle<Definition>(text)
  if (!definition) throw new Error('The style definition cannot be read.')
  return trustDefinition(definition)
}
