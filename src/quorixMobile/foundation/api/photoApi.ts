import { address } from '@/common/http/address'
import { registryRequest } from '../http/clients'

/** The file id of a person's photo or a unit's logo. */
export const getPhotoId = async (id: string) =>
  (await registryRequest<string | undefined>({ url: address`/registry/unauth/photo/${id}` })).data
