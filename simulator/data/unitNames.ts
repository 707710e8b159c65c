import type { EnterpriseNameCheck } from '@/enterprise/api/creationApi'

type Outcome = Pick<EnterpriseNameCheck, 'result' | 'adminFlag'> & { appName: string }

/**
 * Names that the check for company names reports as taken. The values are the results of the check. No unit
 * in the sample data has such a name.
 */
export const takenNames: Record<string, Outcome | undefined> = {
  安泰电梯维保有限公司: { result: '1', appName: '沃川通' },
  清源环保科技有限公司: { result: '2', adminFlag: true, appName: '青禾商务' },
  恒达机械制造有限公司: { result: '2', adminFlag: false, appName: '青禾商务' },
  星河文化传媒有限公司: { result: '3', appName: '青禾商务' },
}
