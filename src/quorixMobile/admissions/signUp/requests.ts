import * as api from '../api/admissionsApi'
import type { EnrollSchool, SchoolQuery } from '../api/responses'
import { convertNumbersToTexts } from '../core/convertNumbersToTexts'
import type { PlanFamily, Plan } from '../core/plans'
import type { SignUp } from '../core/signUp'

export interface SchoolList {
  schools: EnrollSchool[]
  /** A note that the server sends only for pupils of a school with nine grades. */
  tip?: string
}

const firstYear = {
  checkTime: api.getNonEnrollTimeCheck,
  findEarlier: (enrollType: string, batchNo: string) => api.getStuNonEnroll({ enrollType, batchNo }),
  save: api.saveStuEnrollApply,
  primarySchools: api.getAllNonEnrollChildSchoolList,
  middleSchools: api.getAllNonEnrollMiddleSchoolList,
}

export const requests: Record<PlanFamily, typeof firstYear> = {
  firstYear,
  transfer: {
    checkTime: api.getNonTransferEnrollTimeCheck,
    findEarlier: (enrollType) => api.getStuTransferNonEnroll({ enrollType }),
    save: api.saveStuTransferEnrollApply,
    primarySchools: api.getAllNonTransferEnrollChildSchoolList,
    middleSchools: api.getAllNonTransferEnrollMiddleSchoolList,
  },
}

function schoolQuery({ family }: Plan, signUp: SignUp, batchNo: string): SchoolQuery {
  const { studentName, idCard, studentCardType, studentArea, districtId, schoolGradeId } = signUp
  const pupil = { studentName, idCard, studentCardType, studentArea }
  return (
    family === 'transfer' ? { ...pupil, schoolGradeId } : { ...pupil, batchNo, districtId }
  ) as SchoolQuery
}

/** Loads the schools for which this pupil can be signed up. */
export async function findSchools(plan: Plan, signUp: SignUp, batchNo: string): Promise<SchoolList> {
  const { primarySchools, middleSchools } = requests[plan.family]
  const query = schoolQuery(plan, signUp, batchNo)
  if (plan.planType === '0')
    return { schools: ((await primarySchools(query)).data ?? []).map(convertNumbersToTexts) }

  const { data } = await middleSchools(query)
  return {
    schools: (data?.enrollMiddleSchoolList ?? []).map(convertNumbersToTexts),
    tip: data?.nineSchoolStuFlag ? data.nineSchoolStuMessage : undefined,
  }
}
