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
  /** True while the form shows the field that the "more" button opens. The form sets it. */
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

export const phraseText = ({ parentLabel, label }: ChosenPhrase) => [parentLabel, label].join('：')

/**
 * True if the phrase is selected. Phrases are compared only by `value`, so a phrase that is in several
 * categories is selected in all of them.
 */
export const isChosen = (chosen: ChosenPhrase[], phrase: Phrase) =>
  chosen.some(({ value }) => value === phrase.value)

export function toggled(chosen: ChosenPhrase[], phrase: Phrase, category: Phrase): ChosenPhrase[] {
  const { label, value } = phrase
  if (isChosen(chosen, phrase)) return chosen.filter((other) => other.value !== value)
  return [...chosen, { label, value, parentValue: category.value, parentLabel: category.label }]
}

/**
 * Returns the index of the block that is at the top of the scrolled pane. Tolerates a difference of less than
 * 2 pixels, because scroll positions can be slightly too small.
 */
export function blockAt(offsets: number[], scrollTop: number): number {
  const next = offsets.findIndex((offset) => offset >= scrollTop + 2)
  return Math.max(0, (next < 0 ? offsets.length : next) - 1)
}
