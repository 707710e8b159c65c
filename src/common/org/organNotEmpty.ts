import { alertDialog } from '../ui/dialog'

/**
 * Tells the user that an organisation was not deleted because it is not empty. Call this if `deleteOrgan` has
 * returned `ORGAN_NOT_EMPTY`.
 */
export const alertOrganNotEmpty = () =>
  alertDialog({
    message: '该机构下还有人员和机构，请删除人员和机构后，再删除机构',
    confirmButtonText: '知道了',
  })
