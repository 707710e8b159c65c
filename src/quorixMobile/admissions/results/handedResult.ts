import type { AdmitResult } from '../api/responses'
import type { PlanFamily } from '../core/plans'

let handed: { family: PlanFamily; planType: string; answer: AdmitResult } | undefined

/**
 * Keeps the response that the query page has loaded, for the result page. The response is too personal and
 * too long to be put into the address.
 */
export function handOver(family: PlanFamily, planType: string, answer: AdmitResult): void {
  handed = { family, planType, answer }
}

/**
 * Returns the response that `handOver` has kept for this plan. Returns undefined after a reload of the page.
 */
export const handedResult = (family: PlanFamily, planType: string) =>
  handed?.family === family && handed.planType === planType ? handed.answer : undefined
