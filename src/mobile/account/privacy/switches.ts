import { verifyAndTrustGateway } from '@/common/http/verifyAndTrustGateway'
import { readJson, readJsonRecord } from '@/common/json'
import { asText } from '@/common/text/asText'
import { registryClient } from '@/smallModules/clients'
import { askShell, callNativeCustomKey } from '@/smallModules/nativeHelper'
import { dataOf, useReading } from '@/smallModules/read/useReading'
import { useSavedSetting } from '@/smallModules/settings/useSavedSetting'
import { useModuleStore } from '@/smallModules/store'
import {
  getEnterprisePrivilege,
  modifyEnterprisePrivilege,
  modifyUser,
  type Flag,
} from '../../api/userIdentityApi'
import { readAndSyncOwnDetails } from '../shared/ownRecords'

const flagOf = (isOn: boolean): Flag => (isOn ? '1' : '0')

/**
 * If this setting is on, units that the user visits as a guest may collect the user's data. It is saved in
 * the user's account.
 */
export const useGuestDataCollection = () =>
  useSavedSetting({
    read: async () => (await readAndSyncOwnDetails()).informationStrategy === '1',
    save: (isOn) => modifyUser({ informationStrategy: flagOf(isOn) }),
  })

/**
 * The setting for personalised recommendations. It is stored only on this phone, and is on until the user
 * turns it off.
 */
export function useRecommendation() {
  const key = 'recommendPrivacy'
  const reading = useReading(async () => {
    const answer = await askShell('getStorage', { key })
    // The native app returns a stored text with or without quotes. So "1" may be read as a text or as a
    // number.
    const stored = answer ? readJson(answer) : null
    return stored === null || stored === '' || stored === '1' || stored === 1
  })

  function change(isOn: boolean) {
    reading.value.value = isOn
    callNativeCustomKey('setStorage', { key, value: flagOf(isOn) })
  }

  return { reading, change }
}

/**
 * The user's privacy settings in one unit. `claimedGateway` comes from the page's URL, which may be forged.
 * So the registry must first confirm that this is the unit's gateway. Only then are requests sent to it.
 */
export function useUnitPrivacy(claimedGateway: string, enterpriseId: string) {
  async function read() {
    const confirmation = await verifyAndTrustGateway(registryClient, claimedGateway, enterpriseId)
    if (confirmation !== 'confirmed') throw new Error(`The unit's gateway is not confirmed: ${confirmation}.`)
    const stored = dataOf(await getEnterprisePrivilege(claimedGateway, enterpriseId))
    const flags = stored ? readJsonRecord(stored) : {}
    // Shows an error if the stored flags cannot be read. Otherwise the page would show both settings as
    // "off". If the user then changed one of them, the other one would be saved as "off", because a save
    // always sends both.
    if (!flags) throw new Error('The privacy flags cannot be read.')
    const isOn = (flag: unknown) => asText(flag) === '1'
    return { hidesMobile: isOn(flags.phonePrivacyFlag), sharesLocation: isOn(flags.locationPrivacyFlag) }
  }

  function save({ hidesMobile, sharesLocation }: Awaited<ReturnType<typeof read>>) {
    const flags = { locationPrivacyFlag: flagOf(sharesLocation), phonePrivacyFlag: flagOf(hidesMobile) }
    const userId = useModuleStore().userInfo?.userId
    return modifyEnterprisePrivilege(claimedGateway, {
      enterpriseId,
      privilege: JSON.stringify(flags),
      userId,
    })
  }

  return useSavedSetting({ read, readFailureText: '获取隐私设置失败', save })
}
