import { dataOf, useReading } from '@/smallModules/read/useReading'
import { useModuleStore } from '@/smallModules/store'
import {
  getUserDetailsByUserId,
  queryMyEnterpriseDetailsList,
  type UserDetails,
} from '../../api/userIdentityApi'

export const readOwnDetails = async (): Promise<UserDetails> =>
  dataOf(await getUserDetailsByUserId(useModuleStore().userInfo?.userId)) ?? {}

export const useOwnUnits = () =>
  useReading(async () => dataOf(await queryMyEnterpriseDetailsList()) ?? [], '单位列表加载失败')
