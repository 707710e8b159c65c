// Requests for labels. Users add labels to the records of a menu, to group them.
import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'
import type { BusinessLabel } from '../types/query'

const { get, change } = businessRequest

export const getLabelList = (route: string, menuId: string) =>
  get<BusinessLabel[] | null>(address`/erp/${route}/auth/label/getLabelList/${menuId}`)

/** Returns the label that the user has used last in this menu. */
export const getMyRecentlyMenuLabelByMenuId = (route: string, menuId: string) =>
  get<BusinessLabel | null>(
    address`/erp/${route}/auth/label/recently/getMyRecentlyMenuLabelByMenuId/${menuId}`,
  )

/** Returns the id of the new label. */
export const addLabel = (route: string, body: { menuId: string; labelName: string }) =>
  change<string>(address`/erp/${route}/auth/label/addLabel`, body, { again: 'copies' })

export const modifyLabel = (route: string, label: BusinessLabel) =>
  change(address`/erp/${route}/auth/label/modifyLabel`, label, { again: 'same' })

export const deleteLabel = (route: string, labelId: string) =>
  businessRequest.remove(address`/erp/${route}/auth/label/delete/${labelId}`)

/** Removes a label from records. */
export const removeRecordsToLabel = (route: string, body: object) =>
  change(address`/erp/${route}/auth/label/removeRecordsToLabel`, body, { again: 'refused' })

export const copyRecordsToLabel = (route: string, body: { labelId: string; businessIds: string[] }) =>
  change(address`/erp/${route}/auth/label/copyRecordsToLabel`, body, { again: 'same' })

export const moveLabelRecordsToNewLabel = (
  route: string,
  body: { fromLabelId: string; toLabelId: string; businessIds: string[] },
) => change(address`/erp/${route}/auth/label/moveLabelRecordsToNewLabel`, body, { again: 'refused' })
