import { alreadyShown } from '@/common/http/failure'
import { ORGAN } from '@/common/types/people'
import { organApi } from '@/smallModules/api/unitGatewayApi'
import { dataOf } from '@/smallModules/read/useReading'

async function organsIn(organId: string) {
  const level = dataOf(await organApi.getOrganAndUserByOrganId({ organId, organType: '' })) ?? []
  return level.filter(({ type }) => type === ORGAN)
}

/**
 * For whoever adds an organisation there and may get no answer: tells whether one of that name has come since this
 * call. A unit's id stands for the unit itself.
 */
export function watchOrgans(parentId: string) {
  let known: string[] = []
  organsIn(parentId).then((organs) => (known = organs.map(({ id }) => id)), alreadyShown)

  return async (organName = ''): Promise<boolean> => {
    const organs = await organsIn(parentId)
    return organs.some((organ) => organ.organName === organName.trim() && !known.includes(organ.id))
  }
}
