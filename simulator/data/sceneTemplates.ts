import { DEFAULT_IDENTITY } from '../world/people'

/** The identities to whom personal templates belong, by the template's id. */
export const templateOwners = (): Record<string, string> => ({ 'template-view': DEFAULT_IDENTITY })

/** The templates that an identity has used lately. */
export const recentTemplates = (): Record<string, string[]> => ({
  [DEFAULT_IDENTITY]: ['template-screen', 'template-view'],
})
