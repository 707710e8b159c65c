import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { parseUntrustedStyle } from './parseStyle'
import { allowStyleSheet, trustDefinition } from './scripts'

/**
 * Parses a style definition that the administrators of the unit `enterpriseId` have created. Its scripts are
 * only allowed to run if the user is signed in to this unit. If the unit is unknown, its style sheet is ignored,
 * too. Returns undefined if there is no text. Throws if the text cannot be parsed.
 */
export function parseStyleOfUnitOrThrow<Definition extends object = object>(
  text: string | null | undefined,
  enterpriseId: string | undefined,
): Definition | undefined {
  const definition = parseUntrustedStyle<Definition>(text)
  if (text && !definition) throw new Error('The style definition cannot be read.')
  if (!definition || !enterpriseId) return definition
  const isOwnUnit = enterpriseId === useAppStore().userInfo?.enterpriseId
  return isOwnUnit ? trustDefinition(definition) : allowStyleSheet(definition)
}
