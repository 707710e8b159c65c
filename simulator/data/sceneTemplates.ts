import { sampleTime } from '../world/clock'
import { DEFAULT_IDENTITY } from '../world/people'

/** The identities to whom personal templates belong, by the template's id. */
export const templateOwners = (): Record<string, string> => ({ 'template-view': DEFAULT_IDENTITY })

/** The templates that an identity has used lately. */
export const recentTemplates = (): Record<string, string[]> => ({
  [DEFAULT_IDENTITY]: ['template-screen', 'template-view'],
})

/** Who made a template, and when. One that was kept just now has neither. */
export const templateOrigins = (): Record<string, { createName: string; createDate: string }> => ({
  'template-view': { createName: '王芳', createDate: sampleTime(-12, '10:15') },
  'template-purchase': { createName: '李强', createDate: sampleTime(-33, '16:40') },
  'template-device': { createName: '陈杰', createDate: sampleTime(-58, '09:05') },
})
