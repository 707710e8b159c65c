import type { ListFieldConfig } from '../../shared/fields/fieldValues'
import type { PagingOptions } from '../../shared/list/usePagedListFrame'
import type { TextStyleConfig } from '../../shared/text/textStyleConfig'

/**
 * The four texts of a step in a timeline. `fieldA` is at the top left, with `fieldB` below it. `fieldC` is at
 * the right. `fieldD` is at the bottom.
 */
export const STEP_SLOTS = { fieldA: 'text', fieldB: 'text', fieldC: 'text', fieldD: 'text' } as const

export type StepName = keyof typeof STEP_SLOTS

type Fields = Partial<Record<StepName, ListFieldConfig & { textStyle?: TextStyleConfig }>>

export interface TimeStepsOptions extends Fields, PagingOptions {
  lineStyle?: { iconColor?: string }
}
