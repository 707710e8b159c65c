import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'

export interface DictEntry {
  id: string
  label: string
  value: string
}

/** Returns the server's time as "YYYY-MM-DD HH:mm:ss". */
export const getSystemTime = () => businessRequest.get<string>('/basic/auth/system/time')

export const getDictListByType = (type: string) =>
  businessRequest.get<DictEntry[] | null>(address`/basic/unauth/dict/getDictListByType/${type}`)
