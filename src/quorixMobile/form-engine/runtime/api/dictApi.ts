import { address } from '@/common/http/address'
import type { DictEntry } from '../../../foundation/api/systemApi'
import { businessRequest } from '../../../foundation/http/clients'

const entries = (path: string) => businessRequest.get<DictEntry[] | null>(path)

export const getDictListByParentId = (id: string) =>
  entries(address`/basic/unauth/dict/getDictListByParentId/${id}`)

/** Returns the entries below `parentValue`. If it is omitted, returns the entries of the first level. */
export const getBusinessDictList = (key: string, parentValue?: string) =>
  entries(address`/basic/unauth/business/dict/getList/${key}` + (parentValue ? address`/${parentValue}` : ''))
