// Reads the envelope in which our servers send every response.
import { readJsonRecord, withoutNullFields } from '../json'
import type { ResponseEnvelope } from '../types/envelope'

/**
 * Reads the response body as an envelope. A body that is no envelope, such as a proxy's error page, counts as
 * error 500.
 */
export const readEnvelopeOr500 = async (response: Response): Promise<ResponseEnvelope> =>
  readJsonRecord<ResponseEnvelope>(await response.text()) ?? { status: 500, data: undefined }

/**
 * Removes the null fields of the envelope and of its `data`. If `data` itself is null, it stays null: this
 * means that nothing was found.
 */
export const withoutUnsetFields = ({ data, ...rest }: ResponseEnvelope): ResponseEnvelope => ({
  ...withoutNullFields(rest),
  data: withoutNullFields(data),
})
