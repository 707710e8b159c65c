import { address } from '@/common/http/address'
import { businessRequest } from '../../../foundation/http/clients'

export interface MenuGroup {
  groupId: string
  groupName: string
}

export const getMenuGroupList = (menuId: string) =>
  businessRequest.get<MenuGroup[] | null>(address`/basic/auth/group/getMenuGroupList/${menuId}`)
