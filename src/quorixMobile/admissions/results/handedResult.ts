import type { AdmitResult } from '../api/answers'
import type { FamilyName } from '../core/plans'

let handed: { family: FamilyName; planType: string; answer: AdmitResult } | undefined

/** The query page's answer for the result page. It is too personal, and too long, for an address. */
export function handOver(family: FamilyName, planType: string, answer: AdmitResult): void {
  handed = { family, planType, answer }
}

/** Nothing after a reload. */
export const handedResult = (family: FamilyName, planType: string) =>
  handed?.family === family && handed.planType === planType ? handed.answer : undefined
