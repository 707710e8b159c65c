import { asText } from '@/common/text/asText'
import { changeShellRecord } from '@/smallModules/changeShellRecord'
import { dataOf, useReading } from '@/smallModules/read/useReading'
import { useModuleStore } from '@/smallModules/store'
import { getLoginList, LOGIN_TYPES } from '../../api/accountSecurityApi'
import {
  getUserDetailsByUserId,
  queryMyEnterpriseDetailsList,
  type UserDetails,
} from '../../api/userIdentityApi'

/** Some services send codes and telephone numbers as numbers. */
const inTexts = <Fields extends object>(record: Fields) =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [name, asText(value)])) as Fields

/** The account. The shell's record follows it, however a change of it has ended: late, or without an answer. */
export async function readOwnDetails(): Promise<UserDetails> {
  const known = useModuleStore().userInfo
  const details = inTexts(dataOf(await getUserDetailsByUserId(known?.userId)) ?? {})
  const { realName, userPhoto, mobile, email } = details
  void changeShellRecord({ realName, userPhoto, mobile, email }, known)
  return details
}

/** What the user can sign in with, by `LOGIN_TYPES`. */
export async function readSignInNames(): Promise<Map<string, string | undefined>> {
  const known = useModuleStore().userInfo
  const list = (dataOf(await getLoginList()) ?? []).map(inTexts)
  // Of several entries of one type the last counts.
  const names = new Map(list.map(({ loginType, loginName }) => [loginType, loginName]))
  void changeShellRecord({ loginName: names.get(LOGIN_TYPES.accountName) }, known)
  return names
}

export const useOwnUnits = () =>
  useReading(async () => dataOf(await queryMyEnterpriseDetailsList()) ?? [], '单位列表加载失败')
