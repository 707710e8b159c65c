import { address } from '@/common/http/address'
import { businessRequest } from '../../../foundation/http/clients'
import type { BusinessLabel } from '../../../foundation/types/query'

export {
  addLabel,
  copyRecordsToLabel,
  getLabelList,
  moveLabelRecordsToNewLabel,
} from '../../../foundation/api/businessLabelApi'

const labels = (route: string) => address`/erp/${route}/auth/label`

export const getMyRecentlyMenuLabelByMenuId = (route: string, menuId: string) =>
  businessRequest.get<BusinessLabel[] | null>(
    labels(route) + address`/recently/getMyRecentlyMenuLabelByMenuId/${menuId}`,
  )

export const modifyLabel = (route: string, label: BusinessLabel) =>
  businessRequest.post(`${labels(route)}/modifyLabel`, label)

export const deleteLabel = (route: string, labelId: string) =>
  businessRequest({ method: 'DELETE', url: labels(route) + address`/delete/${labelId}` })

export const removeRecordsToLabel = (route: string, body: object) =>
  businessRequest.post(`${labels(route)}/removeRecordsToLabel`, body)
