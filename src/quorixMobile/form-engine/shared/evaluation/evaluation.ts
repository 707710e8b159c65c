import { isRecord } from '@/common/json'

export interface Phrase {
  label: string
  value: unknown
}

export interface PhraseCategory extends Phrase {
  children?: Phrase[] | null
}

export interface ChosenPhrase extends Phrase {
  parentValue: unknown
  parentLabel: string
}

export interface EvaluateValue {
  /** The selected phrases, in the order in which the user selected them. */
  comment: ChosenPhrase[]
  /** The text that the user has written, as HTML. */
  content: string
  /** True while the form displays the additional field that belongs to the "more" button. Set by the form. */
  more?: boolean
}

export function evaluationOf(stored: unknown): EvaluateValue {
  const value = isRecord(stored) ? stored : {}
  return {
    ...value,
    comment: Array.isArray(value.comment) ? (value.comment as ChosenPhrase[]).filter(isRecord) : [],
    content: typeof value.content === 'string' ? value.content : '',
  }
}

export const phraseText = ({ parentLabel, label }: ChosenPhrase): string => [parentLabel, label].join('：')

/**
 * Returns whether the user has selected this phrase. Only `value` is compared. So if a phrase belongs to
 * several categories, it is selected in all of them.
 */
export const isChosen = (chosen: ChosenPhrase[], phrase: Phrase) =>
  chosen.some(({ value }) => value === phrase.value)

export function toggled(chosen: ChosenPhrase[], phrase: Phrase, category: Phrase): ChosenPhrase[] {
  const { label, value } = phrase
  if (isChosen(chosen, phrase)) return chosen.filter((other) => other.value !== value)
  return [...chosen, { label, value, parentValue: category.value, parentLabel: category.label }]
}

/**
 * Returns the index of the block at the top of the scrolling pane. Scroll positions are not exact, so a
 * difference of less than 2 pixels is ignored.
 */
export function blockAt(offsets: number[], scrollTop: number): number {
  const next = offsets.findIndex((offset) => offset >= scrollTop + 2)
  return Math.max(0, (next < 0 ? offsets.length : next) - 1)
}
