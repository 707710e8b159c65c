import type { AdmitResult } from '../api/responses'
import type { PlanFamily } from '../core/plans'

let handed: { family: PlanFamily; planType: string; answer: AdmitResult } | undefined

/**
 * Passes the admission result from the query page, which has loaded it, to the result page. The result is too
 * personal and too long to be part of the address.
 */
export function handOverResult(family: PlanFamily, planType: string, answer: AdmitResult): void {
  handed = { family, planType, answer }
}

/**
 * Returns the result that `handOverResult` has stored for this plan. Returns undefined after a reload of the page.
 */
export const handedResult = (family: PlanFamily, planType: string): AdmitResult | undefined =>
  handed?.family === family && handed.planType === planType ? handed.answer : undefined
