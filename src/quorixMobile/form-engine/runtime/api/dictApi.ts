import { address } from '@/common/http/address'
import { businessRequest } from '../../../foundation/http/clients'

export interface DictEntry {
  id: string
  label: string
  value: string
  /** It has no lower level. */
  leaf?: boolean
  parent?: string
}

const entries = (path: string) => businessRequest.get<DictEntry[] | null>(path)

export const getDictListByType = (type: string) =>
  entries(address`/basic/unauth/dict/getDictListByType/${type}`)

export const getDictListByParentId = (id: string) =>
  entries(address`/basic/unauth/dict/getDictListByParentId/${id}`)

/** Without a parent, the first level. */
export const getBusinessDictList = (key: string, parentValue?: string) =>
  entries(address`/basic/unauth/business/dict/getList/${key}` + (parentValue ? address`/${parentValue}` : ''))
