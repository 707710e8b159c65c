import { ORGAN } from '@/common/types/people'
import { organApi } from '@/smallModules/api/unitGatewayApi'
import { dataOf } from '@/smallModules/read/useReading'

/**
 * Returns whether an organisation with this name exists directly below `parentId`. For the top level, `parentId` is
 * the unit's id. If the response to the creation was lost, this says whether the organisation was created.
 */
export async function hasOrgan(parentId = '', organName = ''): Promise<boolean> {
  const level = dataOf(await organApi.getOrganAndUserByOrganId({ organId: parentId, organType: '' }))
  // Some servers remove spaces at the start and end of the name, others keep them.
  const isIt = (name?: string) => name?.trim() === organName.trim()
  return Boolean(level?.some((child) => child.type === ORGAN && isIt(child.organName)))
}
