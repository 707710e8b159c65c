import { ORGAN } from '@/common/types/people'
import { organApi } from '@/smallModules/api/unitGatewayApi'
import { dataOrToast } from '@/smallModules/read/useReading'

/** Whether an organisation of this name stands there. A unit's id stands for the unit itself. */
export async function hasOrgan(parentId: string, organName?: string): Promise<boolean> {
  const level = dataOrToast(await organApi.getOrganAndUserByOrganId({ organId: parentId, organType: '' }))
  return Boolean(level?.some((child) => child.type === ORGAN && child.organName === organName))
}
