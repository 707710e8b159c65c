import { address } from '@/common/http/address'
import { registryRequest } from '../../../foundation/http/clients'

/**
 * The path contains "undefined" in the place of a category, because this search has no category. The registry
 * expects this word.
 */
export const queryRegistryCompanyByCategory = async <Row>(keyword: string) =>
  registryRequest.get<Row[] | null>(
    `/registry/unauth/enterprise/queryRegistryCompanyByCategory/undefined/${keyword && address`${keyword}`}`,
  )
