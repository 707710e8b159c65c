// A plan is what a parent signs a child up for: the first year at a school, or a transfer to another school.
// Both use the same pages. This file says who may sign up for which plan, and what each plan is called.

/**
 * "firstYear": the child starts the first year of a primary or middle school. Pupils are admitted in up to
 * three rounds, which are called batches.
 * "transfer": the child changes to another school. There are no batches.
 */
export type PlanFamily = 'firstYear' | 'transfer'

export interface Plan {
  family: PlanFamily
  /** "0": primary school, "1": middle school. The server also calls it `enrollType`. */
  planType: string
}

/** The names of the plans "0" (primary school) and "1" (middle school). */
export const planNames: Record<PlanFamily, [string, string]> = {
  firstYear: ['小一新生', '初一新生'],
  transfer: ['小学转学学生', '初中转学学生'],
}

const planNameOf = ({ family, planType }: Plan) => planNames[family][planType === '0' ? 0 : 1]

/**
 * The plan that a user may sign up for, by the user's business type (a code from the server). Each business
 * type allows only one plan.
 */
const ownPlans = new Map<string | undefined, Plan>([
  ['MB01', { family: 'firstYear', planType: '0' }],
  ['MB02', { family: 'firstYear', planType: '1' }],
  ['MB03', { family: 'transfer', planType: '0' }],
  ['MB04', { family: 'transfer', planType: '1' }],
])

/**
 * Checks whether a user with this business type can sign up for the plan. If not, returns the message that
 * says why. A user without a business type can only sign up for primary school (plan type "0").
 */
export function refusalForUserType(plan: Plan, businessType?: string): string | undefined {
  const own = ownPlans.get(businessType) ?? { family: plan.family, planType: '0' }
  if (own.family !== plan.family) return '您无法进行当前类型的报名！'
  return own.planType === plan.planType ? undefined : `您无法进行${planNameOf(plan)}的报名！`
}

const numerals = new Map([
  ['1', '一'],
  ['2', '二'],
])

/** Returns the title of the sign-up page. Only first-year plans have a batch in the title. */
export const titleOf = (plan: Plan, batchNo: string): string =>
  planNameOf(plan) +
  (plan.family === 'firstYear' ? `第${numerals.get(batchNo) ?? '三'}批次志愿报名` : '志愿报名')
