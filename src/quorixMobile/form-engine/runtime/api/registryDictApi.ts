import { address } from '@/common/http/address'
import { registryRequest } from '../../../foundation/http/clients'

/** The registry expects the word "undefined" where a category could stand. */
export const queryRegistryCompanyByCategory = async <Row>(keyword: string) =>
  registryRequest.get<Row[] | null>(
    `/registry/unauth/enterprise/queryRegistryCompanyByCategory/undefined/${keyword && address`${keyword}`}`,
  )
