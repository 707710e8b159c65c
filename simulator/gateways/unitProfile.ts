// The details of a unit besides its name. The unit's administrator edits them. The registry shows some of
// them to everybody.
import type { EnterpriseProfile } from '@/enterprise/api/profileApi'
import type { RegistryDictionary } from '@/smallModules/api/unitRegistryApi'
import { categoryCodes, categoryNames, regionNamesOf, scaleNames } from '../data/listedUnits'
import { registryDictionaries } from '../data/registryDictionaries'
import { unitProfiles } from '../data/unitProfiles'
import { nameOf } from '../world/people'
import type { Unit } from '../world/types'
import { COMPANY } from '../world/units'
import type { Db } from './service'

/** The details without the name and the logo, which are stored in the unit itself. */
export interface StoredProfile extends Omit<EnterpriseProfile, 'enterpriseName' | 'enterpriseLogo'> {
  enterpriseCategory?: string
  enterpriseCategoryName?: string
  certificationStatus?: string
  businessDomainId?: string
}

const profiles: Record<string, StoredProfile | undefined> = {}

const entryWhere = (db: Db, dictionary: RegistryDictionary, field: 'label' | 'value', wanted?: string) =>
  db(registryDictionaries).find((entry) => entry.dictionary === dictionary && entry[field] === wanted)

/** Returns the name that belongs to a value in a dictionary. */
export const labelOf = (db: Db, dictionary: RegistryDictionary, value?: string): string =>
  entryWhere(db, dictionary, 'value', value)?.label ?? ''

function startingProfile(db: Db, { enterpriseId, kind }: Unit): StoredProfile {
  const { industryCategoryName1: industry, ...registered } = db(unitProfiles)[enterpriseId] ?? {}
  const { provinceName, cityName, districtName } = regionNamesOf(enterpriseId)
  const codeOf = (dictionary: RegistryDictionary, label?: string) =>
    entryWhere(db, dictionary, 'label', label)?.value
  const auditors = enterpriseId === COMPANY ? ['identity-wangfang', 'identity-chenjie'] : []
  return {
    certificationStatus: '1',
    ...registered,
    enterpriseCategory: categoryCodes[kind],
    enterpriseCategoryName: categoryNames[kind],
    provinceName,
    cityName,
    districtName,
    province: codeOf('location', provinceName),
    city: codeOf('location', cityName),
    district: codeOf('location', districtName),
    industryCategoryName1: industry,
    industryCategory1: codeOf('industry_category', industry),
    enterpriseScaleName: scaleNames[enterpriseId],
    enterpriseScale: codeOf('enterprise_scale', scaleNames[enterpriseId]),
    auditGroupFlag: '1',
    autoAuditFlag: '0',
    shareAuditFlag: enterpriseId === COMPANY ? '1' : '0',
    shareEnterpriseFlag: enterpriseId === COMPANY ? '1' : '0',
    shareEnterpriseName: enterpriseId === COMPANY ? '青禾圈' : '',
    auditIdentityList: auditors.map((identityId) => ({ identityId })),
  }
}

export const profileOf = (db: Db, unit: Unit): StoredProfile =>
  (db(profiles)[unit.enterpriseId] ??= startingProfile(db, unit))

export const changeProfile = (db: Db, unit: Unit, changes: StoredProfile) =>
  void Object.assign(profileOf(db, unit), changes)

/** Returns the details for the page on which the administrator edits them. */
export function editableProfile(db: Db, unit: Unit): EnterpriseProfile {
  const profile = profileOf(db, unit)
  const auditIdentityList = profile.auditIdentityList?.map((auditor) => ({
    ...auditor,
    identityName: nameOf(db, auditor.identityId) || auditor.identityName,
  }))
  const { enterpriseName, enterpriseLogo } = unit
  return { enterpriseName, enterpriseLogo, ...profile, auditIdentityList }
}

const PUBLIC_FIELDS = [
  'enterpriseCategory',
  'enterpriseCategoryName',
  'certificationStatus',
  'provinceName',
  'cityName',
  'districtName',
  'industryCategoryName1',
  'industryCategoryName2',
  'enterpriseScaleName',
] as const

type PublicFacts = Pick<StoredProfile, (typeof PUBLIC_FIELDS)[number]>

/** Returns those details that the registry shows to everybody. */
export function publicFacts(db: Db, unit: Unit) {
  const { enterpriseId, enterpriseName, enterpriseLogo } = unit
  const profile = profileOf(db, unit)
  const facts: PublicFacts = Object.fromEntries(PUBLIC_FIELDS.map((field) => [field, profile[field]]))
  return { enterpriseId, enterpriseName, enterpriseLogo, ...facts }
}
