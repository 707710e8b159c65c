import { organApiAt } from '../api/unitGatewayApi'
import { dataOf } from '../read/useReading'
import { readQuestions } from './questions'

/** Loads the questions for people who apply for a post of this type, from the gateway of the unit. */
export async function loadQuestions(gateway: string, enterpriseId: string, postTypeId: string) {
  const api = await organApiAt(gateway, enterpriseId)
  return readQuestions(dataOf(await api.getUserPostDetailsById(postTypeId))?.customArgs)
}
