import type { AdmitResult } from '../api/answers'
import type { FamilyName } from '../core/plans'

let handed: { family: FamilyName; planType: string; answer: AdmitResult } | undefined

/**
 * Keeps the response that the query page has loaded, for the result page. The response is too personal and
 * too long to be put into the address.
 */
export function handOver(family: FamilyName, planType: string, answer: AdmitResult): void {
  handed = { family, planType, answer }
}

/**
 * Returns the response that `handOver` has kept for this plan. Returns undefined after a reload of the page.
 */
export const handedResult = (family: FamilyName, planType: string) =>
  handed?.family === family && handed.planType === planType ? handed.answer : undefined
