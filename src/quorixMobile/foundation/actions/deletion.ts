import { recordIfThere, sendOrConfirmDone } from '@/common/http/sendOrConfirmDone'
import { deleteBusinessByLogic, getBusinessByCommand } from '../api/businessApi'

async function isDeleted(route: string, id: string) {
  const record = await recordIfThere(getBusinessByCommand(route, id, ''))
  return !record || record.delFlag === '1'
}

/**
 * Deletes a record without asking the user. If the response to an earlier attempt was lost, the record may
 * already be deleted. So if the server rejects the next attempt and the record is really gone, this counts as
 * success.
 */
export const deleteRecordWithoutAsking = (route: string, id: string) =>
  sendOrConfirmDone(
    `deletion of ${id}`,
    () => deleteBusinessByLogic(route, id),
    () => isDeleted(route, id),
  )
