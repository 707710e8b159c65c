// The module's table of routes imports these paths. They have a file of their own, so that this import does
// not also load the code of the pages.
import { address } from '@/common/http/address'
import type { PlanFamily } from '../core/plans'

export const resultPaths: Record<PlanFamily, string> = {
  firstYear: '/admissionStatus/mobile/noToken',
  transfer: '/admissionssigntransfer/mobile/noToken',
}

export const queryPath = (family: PlanFamily, planType: string) =>
  family === 'transfer'
    ? address`/admissionssigntransfer/mobile/${planType}/haveToken`
    : address`/admissionResults/mobile/${planType}/haveToken`
