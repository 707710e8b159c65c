import { address } from '@/common/http/address'
import { businessRequest } from '../../../foundation/http/clients'

/** An address at which a stored file can be looked at. */
export const getFilePreviewUrl = (fileId: string) =>
  businessRequest.get<string>(address`/storage/unauth/getFilePreviewUrl/${fileId}`)
