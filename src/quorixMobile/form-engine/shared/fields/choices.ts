import type { ChoiceOption, FormWidget, WidgetOptions } from '../../core/types'
import type { WidgetProps } from '../../runtime/defineWidget'
import { listOf, textOf } from '../storedValue'

export interface ChoiceProps extends WidgetProps {
  choices: ChoiceOption[]
}

/** A choice as the rules see it; `modelValue` is the value, or the list of values. */
export type Choosing = Readonly<{ widget: FormWidget; choices: ChoiceOption[]; modelValue?: unknown }>

/** An option with the text that it shows. */
export interface Choice {
  value: unknown
  label: string
}

export const isUnchosen = (value: unknown) => value === undefined || value === null || value === ''

const usesLabels = (options: WidgetOptions) => Boolean(options.remote || options.showLabel)

export const shownChoices = ({ widget, choices }: Choosing): Choice[] =>
  choices.map(({ value, label }) => ({ value, label: textOf(usesLabels(widget.options) ? label : value) }))

/** How the choice reads. Where labels are shown, a value that no option carries has none. */
export function chosenText({ widget, choices, modelValue }: Choosing, mark = '、'): string {
  const values: unknown[] = Array.isArray(modelValue) ? modelValue : [modelValue]
  const texts = values.map((value) =>
    textOf(usesLabels(widget.options) ? choices.find((choice) => choice.value === value)?.label : value),
  )
  return texts.some(Boolean) ? texts.join(mark) : ''
}

/**
 * Whether no further option can be ticked. A tick whose option has gone cannot be taken back, so it must not use up
 * the limit.
 */
export function isFull({ widget, choices, modelValue }: Choosing): boolean {
  const max = Number(widget.options.max)
  const ticked = listOf(modelValue)
  return max > 0 && choices.filter(({ value }) => ticked.includes(value)).length >= max
}
