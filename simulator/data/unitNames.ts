import type { EnterpriseNameCheck } from '@/enterprise/api/creationApi'

type Outcome = Pick<EnterpriseNameCheck, 'result' | 'adminFlag'> & { appName: string }

/**
 * Made-up company names for testing the name check. The check reports each of these names as taken, with the
 * result given here. No unit in the sample data has such a name.
 */
export const takenNames: Record<string, Outcome | undefined> = {
  安泰电梯维保有限公司: { result: '1', appName: '沃川通' },
  清源环保科技有限公司: { result: '2', adminFlag: true, appName: '青禾商务' },
  恒达机械制造有限公司: { result: '2', adminFlag: false, appName: '青禾商务' },
  星河文化传媒有限公司: { result: '3', appName: '青禾商务' },
}
