// Which buttons a record type offers where.
import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'
import type { BusinessButton, DetailButtonSet, ListButtonSet } from '../types/button'

const { get } = businessRequest

export const getCreateButtons = (route: string, menuId: string) =>
  get<BusinessButton[] | null>(address`/erp/${route}/auth/business/button/create/${menuId}`)

export const getButtonForList = (route: string, menuId: string) =>
  get<ListButtonSet | null>(address`/erp/${route}/auth/business/button/buttonForList/${menuId}`)

export const getButtonForDetails = (route: string, id: string, menuId: string) =>
  get<DetailButtonSet | null>(address`/erp/${route}/auth/business/button/v5/buttonForDetails/${id}/${menuId}`)
