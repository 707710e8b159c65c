import type { WidgetOptions } from '../../core/types'
import type { Field } from '../../runtime/types'
import { listOf, textOf } from '../storedValue'

/** An option with the text that it shows. */
export interface Choice {
  value: unknown
  label: string
}

export const isUnchosen = (value: unknown) => value === undefined || value === null || value === ''

const usesLabels = (options: WidgetOptions) => Boolean(options.remote || options.showLabel)

export const shownChoices = ({ options, choices }: Field): Choice[] =>
  choices.map(({ value, label }) => ({ value, label: textOf(usesLabels(options) ? label : value) }))

/** How the choice reads. Where labels are shown, a value that no option carries has none. */
export function chosenText({ options, choices, value: held }: Field, mark = '、'): string {
  const values: unknown[] = Array.isArray(held) ? held : [held]
  const texts = values.map((value) =>
    textOf(usesLabels(options) ? choices.find((choice) => choice.value === value)?.label : value),
  )
  return texts.some(Boolean) ? texts.join(mark) : ''
}

/**
 * Whether no further option can be ticked. A tick whose option has gone cannot be taken back, so it must not use up
 * the limit.
 */
export function isFull({ options, choices, value: held }: Field): boolean {
  const max = Number(options.max)
  const ticked = listOf(held)
  return max > 0 && choices.filter(({ value }) => ticked.includes(value)).length >= max
}
