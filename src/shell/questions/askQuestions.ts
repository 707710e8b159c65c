import { organApiAt } from '../api/unitGatewayApi'
import { dataOf } from '../read/useReading'
import { readQuestions } from './questions'

/** What a post type of the unit at this gateway asks of those who apply for it. */
export const askQuestions = async (gateway: string, postTypeId: string) =>
  readQuestions(dataOf(await organApiAt(gateway).getUserPostDetailsById(postTypeId))?.customArgs)
