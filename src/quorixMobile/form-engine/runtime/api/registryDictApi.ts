import { address } from '@/common/http/address'
import { registryRequest } from '../../../foundation/http/clients'
import type { DictEntry } from '../../../foundation/api/systemApi'

export const getRegistryDictListByType = (type: string) =>
  registryRequest.get<DictEntry[] | null>(address`/registry/unauth/dict/getDictListByType/${type}`)

/** The registry expects the word "undefined" where a category could stand. */
export const queryRegistryCompanyByCategory = async <Row>(keyword: string) =>
  registryRequest.get<Row[] | null>(
    `/registry/unauth/enterprise/queryRegistryCompanyByCategory/undefined/${keyword && address`${keyword}`}`,
  )
