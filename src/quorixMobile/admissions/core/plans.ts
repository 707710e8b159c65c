// First-year and transfer plans are signed up for on the same pages. This is what differs in what they say.

/** First-year plans have up to three batches, and transfer plans none. */
export type FamilyName = 'firstYear' | 'transfer'

export interface Plan {
  family: FamilyName
  /** "0" or "1"; the server also calls it `enrollType`. */
  planType: string
}

/** Of the plans "0" and "1". */
export const planNames: Record<FamilyName, [string, string]> = {
  firstYear: ['小一新生', '初一新生'],
  transfer: ['小学转学学生', '初中转学学生'],
}

const planNameOf = ({ family, planType }: Plan) => planNames[family][planType === '0' ? 0 : 1]

const ownPlans = new Map<string | undefined, Plan>([
  ['MB01', { family: 'firstYear', planType: '0' }],
  ['MB02', { family: 'firstYear', planType: '1' }],
  ['MB03', { family: 'transfer', planType: '0' }],
  ['MB04', { family: 'transfer', planType: '1' }],
])

/** Why a user of this business type cannot sign up for the plan. Without a type it is the first plan of either family. */
export function refusalOf(plan: Plan, businessType?: string): string | undefined {
  const own = ownPlans.get(businessType) ?? { family: plan.family, planType: '0' }
  if (own.family !== plan.family) return '您无法进行当前类型的报名！'
  return own.planType === plan.planType ? undefined : `您无法进行${planNameOf(plan)}的报名！`
}

const numerals = new Map([
  ['1', '一'],
  ['2', '二'],
])

/** Only first-year plans have batches. */
export const titleOf = (plan: Plan, batchNo: string) =>
  planNameOf(plan) +
  (plan.family === 'firstYear' ? `第${numerals.get(batchNo) ?? '三'}批次志愿报名` : '志愿报名')
