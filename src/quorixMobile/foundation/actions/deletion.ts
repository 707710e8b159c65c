import { recordIfThere, sendOrConfirmDone } from '@/common/http/sendOrConfirmDone'
import { deleteBusinessByLogic, getBusinessByCommand } from '../api/businessApi'

async function isDeleted(route: string, id: string) {
  const record = await recordIfThere(getBusinessByCommand(route, id, ''))
  return !record || record.delFlag === '1'
}

/**
 * Deletes a record without asking the user. An earlier attempt may have deleted the record although its
 * response was lost. The server then rejects the next attempt. If the record is really gone, the rejected
 * attempt counts as success.
 */
export const deleteRecordWithoutAsking = (route: string, id: string) =>
  sendOrConfirmDone(
    `deletion of ${id}`,
    () => deleteBusinessByLogic(route, id),
    () => isDeleted(route, id),
  )
