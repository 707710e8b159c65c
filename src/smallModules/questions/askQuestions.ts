import { organApiAt } from '../api/unitGatewayApi'
import { dataOf } from '../read/useReading'
import { readQuestions } from './questions'

/** What a post type of the unit at this gateway asks of those who apply for it. */
export async function askQuestions(gateway: string, enterpriseId: string, postTypeId: string) {
  const api = await organApiAt(gateway, enterpriseId)
  return readQuestions(dataOf(await api.getUserPostDetailsById(postTypeId))?.customArgs)
}
