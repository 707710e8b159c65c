import { alertDialog } from '../ui/dialog'

/** For a `deleteOrgan` that answered `ORGAN_NOT_EMPTY`. */
export const alertOrganNotEmpty = () =>
  alertDialog({
    message: '该机构下还有人员和机构，请删除人员和机构后，再删除机构',
    confirmButtonText: '知道了',
  })
