// Requests for the user's shortcuts. The registry stores them separately for each unit of the user.
import { address } from '@/common/http/address'
import { registryRequest } from '@/quorixMobile/foundation/http/clients'
import type { CommonModule, CommonModuleUnit } from './commonModules'

const MODULE = '/registry/auth/module'

/** Returns the user's units, each with the modules that the user has saved as shortcuts. */
export const getModuleEnterpriseList = () =>
  registryRequest.load<CommonModuleUnit[] | null>(`${MODULE}/getModuleEnterpriseList`)

export const saveModuleCommonUsed = (body: {
  identityId: string
  enterpriseId: string
  moduleList: CommonModule[]
}) =>
  registryRequest.change<{ moduleList?: CommonModule[] | null } | null>(
    `${MODULE}/saveModuleCommonUsed`,
    body,
    { again: 'same' },
  )

export const deleteModuleCommonUsedById = async (id: string | undefined) =>
  registryRequest.remove(MODULE + address`/deleteModuleCommonUsedById/${id}`)
