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
  /** In the order of choosing. */
  comment: ChosenPhrase[]
  /** HTML. */
  content: string
  /** Set by the form, while the field that is bound to the "more" control is shown. */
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

/** Phrases are told apart by value alone, across categories. */
export const isChosen = (chosen: ChosenPhrase[], phrase: Phrase) =>
  chosen.some(({ value }) => value === phrase.value)

export function toggled(chosen: ChosenPhrase[], phrase: Phrase, category: Phrase): ChosenPhrase[] {
  const { label, value } = phrase
  if (isChosen(chosen, phrase)) return chosen.filter((other) => other.value !== value)
  return [...chosen, { label, value, parentValue: category.value, parentLabel: category.label }]
}

/** The block at the top of a pane that is scrolled this far; scroll positions may be short by a fraction. */
export function blockAt(offsets: number[], scrollTop: number): number {
  const next = offsets.findIndex((offset) => offset >= scrollTop + 2)
  return Math.max(0, (next < 0 ? offsets.length : next) - 1)
}
