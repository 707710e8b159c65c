import type { ChoiceOption, WidgetOptions } from '../../core/types'
import type { WidgetProps } from '../../runtime/defineWidget'
import { textOf } from './stored'

export interface ChoiceProps extends WidgetProps {
  choices: ChoiceOption[]
}

/** An option with the text that it shows. */
export interface Choice {
  value: unknown
  label: string
}

export const isUnchosen = (value: unknown) => value === undefined || value === null || value === ''

const usesLabels = (options: WidgetOptions) => Boolean(options.remote || options.showLabel)

export const shownChoices = ({ widget, choices }: ChoiceProps): Choice[] =>
  choices.map(({ value, label }) => ({ value, label: textOf(usesLabels(widget.options) ? label : value) }))

/** How the value, or the list of values, reads. Where labels are shown, a value that no option carries has none. */
export function chosenText({ widget, choices, modelValue }: ChoiceProps): string {
  const values: unknown[] = Array.isArray(modelValue) ? modelValue : [modelValue]
  const texts = values.map((value) =>
    textOf(usesLabels(widget.options) ? choices.find((choice) => choice.value === value)?.label : value),
  )
  return texts.some(Boolean) ? texts.join('、') : ''
}
