import { recordIfThere, sendOrConfirmDone } from '@/common/http/sendOrConfirmDone'
import { deleteBusinessByLogic, getBusinessByCommand } from '../api/businessApi'

async function isDeleted(route: string, id: string) {
  const record = await recordIfThere(getBusinessByCommand(route, id, ''))
  return !record || record.delFlag === '1'
}

/**
 * Deletes a record without asking the user. If the server rejects the request, the record may already be
 * gone: an earlier request may have deleted it, although its response was lost. In this case, the deletion
 * counts as successful.
 */
export const deleteRecordWithoutAsking = (route: string, id: string) =>
  sendOrConfirmDone(
    `deletion of ${id}`,
    () => deleteBusinessByLogic(route, id),
    () => isDeleted(route, id),
  )
