// Apart from the rest, for the module's table of routes.
import { address } from '@/common/http/address'
import type { FamilyName } from '../core/plans'

export const resultPaths: Record<FamilyName, string> = {
  firstYear: '/admissionStatus/mobile/noToken',
  transfer: '/admissionssigntransfer/mobile/noToken',
}

export const queryPath = (family: FamilyName, planType: string) =>
  family === 'transfer'
    ? address`/admissionssigntransfer/mobile/${planType}/haveToken`
    : address`/admissionResults/mobile/${planType}/haveToken`
