import { sampleTime } from '../world/clock'
import { DEFAULT_IDENTITY } from '../world/people'

/** The owners of personal scene templates: identity ids by template id. */
export const templateOwners = (): Record<string, string> => ({ 'template-view': DEFAULT_IDENTITY })

/** The templates that somebody has used recently, by identity id. */
export const recentTemplates = (): Record<string, string[]> => ({
  [DEFAULT_IDENTITY]: ['template-screen', 'template-view'],
})

/**
 * Who created a template, and when. Some templates are missing here, for example those that users save while
 * the simulator runs.
 */
export const templateOrigins = (): Record<string, { createName: string; createDate: string }> => ({
  'template-view': { createName: '王芳', createDate: sampleTime(-12, '10:15') },
  'template-purchase': { createName: '李强', createDate: sampleTime(-33, '16:40') },
  'template-device': { createName: '陈杰', createDate: sampleTime(-58, '09:05') },
})
