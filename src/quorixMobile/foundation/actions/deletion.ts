import { recordIfThere, settle } from '@/common/http/settle'
import { deleteBusinessByLogic, getBusinessByCommand } from '../api/businessApi'

async function isDeleted(route: string, id: string) {
  const record = await recordIfThere(getBusinessByCommand(route, id, ''))
  return !record || record.delFlag === '1'
}

export const deleteStoredRecord = (route: string, id: string) =>
  settle(
    `deletion of ${id}`,
    () => deleteBusinessByLogic(route, id),
    () => isDeleted(route, id),
  )
