import { asText } from '@/common/text/asText'
import { dataOf, useReading } from '@/smallModules/read/useReading'
import { useModuleStore } from '@/smallModules/store'
import { updateShellUser } from '@/smallModules/updateShellUser'
import { getLoginList, LOGIN_TYPES } from '../../api/accountSecurityApi'
import {
  getUserDetailsByUserId,
  queryMyEnterpriseDetailsList,
  type UserDetails,
} from '../../api/userIdentityApi'

/**
 * Converts all fields of a record to texts, because some services send codes and telephone numbers as
 * numbers.
 */
const inTexts = <Fields extends object>(record: Fields) =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [name, asText(value)])) as Fields

/**
 * Loads the user's account, and updates the copy in the native app. That copy may be outdated, for example if
 * the response to an earlier change was late or lost.
 */
export async function readAndSyncOwnDetails(): Promise<UserDetails> {
  const known = useModuleStore().userInfo
  const details = inTexts(dataOf(await getUserDetailsByUserId(known?.userId)) ?? {})
  const { realName, userPhoto, mobile, email } = details
  void updateShellUser({ realName, userPhoto, mobile, email }, known)
  return details
}

/**
 * Loads the names with which the user can sign in. The keys are values of `LOGIN_TYPES`. Also updates the
 * account name in the native app.
 */
export async function readAndSyncSignInNames(): Promise<Map<string, string | undefined>> {
  const known = useModuleStore().userInfo
  const list = (dataOf(await getLoginList()) ?? []).map(inTexts)
  // If there are several entries of the same type, the last one is used.
  const names = new Map(list.map(({ loginType, loginName }) => [loginType, loginName]))
  void updateShellUser({ loginName: names.get(LOGIN_TYPES.accountName) }, known)
  return names
}

export const useOwnUnits = () =>
  useReading(async () => dataOf(await queryMyEnterpriseDetailsList()) ?? [], '单位列表加载失败')
