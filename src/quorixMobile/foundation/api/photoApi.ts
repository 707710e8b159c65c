import { address } from '@/common/http/address'
import { registryRequest } from '../http/clients'

/**
 * Returns the file id of a photo. `ownerId` is the id of a person (for the portrait) or of a unit (for the
 * logo).
 */
export const getPhotoId = async (ownerId: string): Promise<string | undefined> =>
  (await registryRequest<string | undefined>({ url: address`/registry/unauth/photo/${ownerId}` })).data
