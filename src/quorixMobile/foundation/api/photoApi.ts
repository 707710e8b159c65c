import { address } from '@/common/http/address'
import { registryRequest } from '../http/clients'

/** Returns the file id of a person's photo or of a unit's logo. `id` is the id of the person or unit. */
export const getPhotoId = async (id: string) =>
  (await registryRequest<string | undefined>({ url: address`/registry/unauth/photo/${id}` })).data
