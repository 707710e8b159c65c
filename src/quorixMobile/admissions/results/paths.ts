// Apart from the rest, for the module's table of routes.
import { address } from '@/common/http/address'

/** First-year plans have up to three batches of results, transfer plans one result. */
export type FamilyName = 'firstYear' | 'transfer'

export const resultPaths: Record<FamilyName, string> = {
  firstYear: '/admissionStatus/mobile/noToken',
  transfer: '/admissionssigntransfer/mobile/noToken',
}

export const queryPath = (family: FamilyName, planType: string) =>
  family === 'transfer'
    ? address`/admissionssigntransfer/mobile/${planType}/haveToken`
    : address`/admissionResults/mobile/${planType}/haveToken`
