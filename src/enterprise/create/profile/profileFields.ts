import { applyPicks } from '@/common/org/applyPicks'
import type { PickedContact } from '@/common/types/native'
import type { Auditor } from '@/common/types/organs'
import type { RegistryDictItem } from '@/smallModules/api/unitRegistryApi'
import type { EnterpriseProfile } from '../../api/profileApi'

// Each function takes what the user has chosen, and returns the profile fields to change. A level that the
// user has not chosen is returned as ''. For example, the district is '' if the user has chosen only a
// province and a city.

export function areaFields([province, city, district]: RegistryDictItem[]): EnterpriseProfile {
  return {
    province: province?.value ?? '',
    provinceName: province?.label ?? '',
    city: city?.value ?? '',
    cityName: city?.label ?? '',
    district: district?.value ?? '',
    districtName: district?.label ?? '',
  }
}

export function industryFields([first, second]: RegistryDictItem[]): EnterpriseProfile {
  return {
    industryCategory1: first?.value ?? '',
    industryCategoryName1: first?.label ?? '',
    industryCategory2: second?.value ?? '',
    industryCategoryName2: second?.label ?? '',
  }
}

export const scaleFields = ([scale]: RegistryDictItem[]): EnterpriseProfile => ({
  enterpriseScale: scale?.value ?? '',
  enterpriseScaleName: scale?.label ?? '',
})

/**
 * Returns the fields for the auditors after the user has picked them. `before` are the auditors who were
 * selected when the picker opened, and `stored` those who are stored now. People who already are auditors keep
 * their stored record.
 */
export function auditorFields(
  picked: PickedContact[],
  before: Auditor[],
  stored: Auditor[],
): EnterpriseProfile {
  const chosen = picked.map(
    (contact): Auditor =>
      stored.find(({ identityId }) => identityId === contact.id) ?? {
        ...contact,
        identityId: contact.id,
        identityName: contact.name,
      },
  )
  const auditors = applyPicks(stored, { before, picked: chosen })
  return { auditIdentityList: auditors, shareIdentityList: auditors }
}
