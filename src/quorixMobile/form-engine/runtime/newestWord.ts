import type { Field } from './types'

// Many things write into a field: the user, and the answers about people, records and other fields' values. The
// newest word counts. That of an answer is as old as its question.

let lastMoment = 0
const words = new WeakMap<object, Map<string, number>>()

const wordsIn = (scope: object) => {
  const known = words.get(scope) ?? new Map<string, number>()
  words.set(scope, known)
  return known
}

/** Something is said of this field now: every question that is open will come too late for it. */
export function noteWord({ scope, widget }: Pick<Field, 'scope' | 'widget'>): void {
  wordsIn(scope).set(widget.model, ++lastMoment)
  // Rows that an answer brings would take the place of this one.
  if (scope.row) noteWord(scope.row.table)
}

/** The same for the fields of a form into which a host puts stored values. */
export function noteWords(scope: object, models: readonly string[]): void {
  lastMoment++
  for (const model of models) wordsIn(scope).set(model, lastMoment)
}

export interface Question {
  readonly moment: number
  /** Whether nothing newer is known of this field. */
  mayFill(model: string): boolean
  /** Writes what the answer brings, unless the field has heard something newer. */
  fill(model: string, value: unknown): void
}

/**
 * Opens a question about other fields of this one's form or row. Call it when the request is sent, or give the
 * `moment` of the question whose answer led to this one.
 */
export function openQuestion(
  field: Pick<Field, 'scope' | 'isAlive' | 'setAssignRelationData'>,
  causes: readonly object[] = [],
  moment = ++lastMoment,
): Question {
  const known = wordsIn(field.scope)
  const mayFill = (model: string) => field.isAlive && (known.get(model) ?? 0) <= moment

  return {
    moment,
    mayFill,
    fill(model, value) {
      if (!mayFill(model)) return
      known.set(model, moment)
      field.setAssignRelationData(model, value, causes)
    },
  }
}
