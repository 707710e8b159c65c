// The questions for people who apply for a post (a position in a unit). The server stores the list of
// questions as JSON text.
// When you save answers, copy the complete questions and only change the answers. Otherwise, fields that
// `Question` does not define would be lost.
import { readJsonList } from '@/common/json'

type Value = string | number

export interface Choice {
  label: string
  value: Value
}

export interface Question {
  type: 'input' | 'textarea' | 'radio' | 'checkbox' | 'select' | 'date'
  name: string
  /** The key of the answer in the values of the form. */
  model?: string
  options?: { required?: boolean; options?: Choice[] | null }
  /** The answer. For "checkbox": the values of the ticked choices. For "date": the day as "YYYY-MM-DD". */
  fieldValue?: Value | Value[]
  /** For "select": the label of the chosen value. */
  fieldName?: string
}

/** Reads the list of questions. Returns an empty list if the text is empty or unreadable. */
export const readQuestions = (text: string | undefined): Question[] => readJsonList<Question>(text) ?? []

export const choicesOf = ({ options }: Question): Choice[] => options?.options ?? []

/** Returns the values of the answer: one, several or none. */
export const answersTo = ({ fieldValue }: Question): Value[] =>
  [fieldValue ?? []].flat().filter((value) => value !== '')

export const hasAnswer = (question: Question) => answersTo(question).length > 0

/** Returns the first question that requires an answer but has none. */
export const firstMissing = (questions: Question[]): Question | undefined =>
  questions.find((question) => question.options?.required && !hasAnswer(question))

/**
 * Returns the choice with this value. The values are compared as texts, because one may be stored as a text
 * and the other as a number.
 */
export const choiceWithValue = (question: Question, value?: Value): Choice | undefined =>
  choicesOf(question).find((choice) => String(choice.value) === String(value))

/** Returns the answer as a text for the user. Several choices are joined by "、". */
export const answerText = (question: Question): string =>
  answersTo(question)
    .map((value) => choiceWithValue(question, value)?.label ?? value)
    .join('、')
