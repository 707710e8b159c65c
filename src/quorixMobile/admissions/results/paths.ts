// The paths of the result pages. The route table imports this small file. If the paths were in the file of a
// page, this import would also load the code of the page.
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
