import type { ListFieldConfig } from '../../shared/fields/fieldValues'
import type { PagingOptions } from '../../shared/list/useMorePages'
import type { TextStyleConfig } from '../../shared/text/textStyleConfig'

/** The texts of a step. On the left, A is above B. C is on the right. D is below all of them. */
export const STEP_SLOTS = { fieldA: 'text', fieldB: 'text', fieldC: 'text', fieldD: 'text' } as const

export type StepName = keyof typeof STEP_SLOTS

type Fields = Partial<Record<StepName, ListFieldConfig & { textStyle?: TextStyleConfig }>>

export interface TimeStepsOptions extends Fields, PagingOptions {
  lineStyle?: { iconColor?: string }
}
