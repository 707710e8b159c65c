import { organApiAt } from '../api/unitGatewayApi'
import { dataOf } from '../read/useReading'
import { readQuestions } from './questions'

/**
 * Loads the questions for people who want to join a unit. Each type of post (a position in the unit) has its
 * own questions. The request goes to `gateway`, the server of this unit.
 */
export async function loadQuestions(gateway: string, enterpriseId: string, postTypeId: string) {
  const api = await organApiAt(gateway, enterpriseId)
  return readQuestions(dataOf(await api.getUserPostDetailsById(postTypeId))?.customArgs)
}
