// Further data that the registry has about units.
import { ALUMNI, COMPANY, LARGE_COMPANY, SCHOOL, SECOND_COMPANY } from '../world/units'

interface UnitProfile {
  /** "2" if the unit is certified. */
  certificationStatus: string
  industryCategoryName1?: string
}

export const unitProfiles: Record<string, UnitProfile | undefined> = {
  [COMPANY]: { certificationStatus: '2', industryCategoryName1: '软件和信息技术服务' },
  [ALUMNI]: { certificationStatus: '1' },
  [SECOND_COMPANY]: { certificationStatus: '1', industryCategoryName1: '批发和零售' },
  [SCHOOL]: { certificationStatus: '2', industryCategoryName1: '教育' },
  [LARGE_COMPANY]: { certificationStatus: '2', industryCategoryName1: '交通运输和仓储' },
}

/**
 * The personal unit of each user, by user id. It only exists in the registry: it has no logo, no members and
 * no gateway of its own.
 */
export const personalUnits: Record<string, { enterpriseId: string; enterpriseName: string } | undefined> = {
  'user-wangfang': { enterpriseId: 'unit-wangfang', enterpriseName: '王芳的业务中心' },
}
