import type { OrganUserRecord } from '@/common/types/organs'
import { PERSON } from '@/common/types/people'
import { organApi } from '@/smallModules/api/unitGatewayApi'
import { dataOrToast } from '@/smallModules/read/useReading'

/**
 * Whether all of them, who were sent to one organisation, stand there. Some may have been members before. Of two with
 * one name the number tells who is there.
 */
export async function areMembers(people: OrganUserRecord[]): Promise<boolean> {
  const { organId, enterpriseId = '' } = people[0] ?? {}
  const answer = await organApi.getOrganAndUserByOrganId({ organId: organId || enterpriseId, organType: '' })
  const members = (dataOrToast(answer) ?? []).filter(({ type }) => type === PERSON)

  async function isThere({ userName, mobile = '' }: OrganUserRecord) {
    for (const { id } of members.filter((member) => member.userName === userName)) {
      const member = dataOrToast(await organApi.getOrganUserByOrganUserId(id))
      if ((member?.mobile ?? '') === mobile) return true
    }
    return false
  }
  for (const person of people) if (!(await isThere(person))) return false
  return true
}
