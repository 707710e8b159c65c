// The paths of the result pages. They have their own file, because the route table imports them. If they were
// in the file of a page, the import would also load the code of this page.
import { address } from '@/common/http/address'
import type { PlanFamily } from '../core/plans'

export const resultPaths: Record<PlanFamily, string> = {
  firstYear: '/admissionStatus/mobile/noToken',
  transfer: '/admissionssigntransfer/mobile/noToken',
}

export const queryPath = (family: PlanFamily, planType: string): string =>
  family === 'transfer'
    ? address`/admissionssigntransfer/mobile/${planType}/haveToken`
    : address`/admissionResults/mobile/${planType}/haveToken`
