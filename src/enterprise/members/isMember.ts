import type { OrganUserRecord } from '@/common/types/organs'
import { PERSON } from '@/common/types/people'
import { organApi } from '@/smallModules/api/unitGatewayApi'
import { dataOrToast } from '@/smallModules/read/useReading'

/** Whether they stand in their organisation. Of two with one name the number tells who is there. */
export async function isMember({ userName, mobile = '', organId, enterpriseId = '' }: OrganUserRecord) {
  const level = await organApi.getOrganAndUserByOrganId({ organId: organId || enterpriseId, organType: '' })
  for (const { type, id, userName: name } of dataOrToast(level) ?? []) {
    if (type !== PERSON || name !== userName) continue
    const member = dataOrToast(await organApi.getOrganUserByOrganUserId(id))
    if ((member?.mobile ?? '') === mobile) return true
  }
  return false
}
