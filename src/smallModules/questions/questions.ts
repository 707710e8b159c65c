// What a post type asks of those who apply for it. The list travels as JSON text, in both directions, and comes back
// whole: a field that we don't know goes back as it came.
import { readJsonList } from '@/common/json'

type Value = string | number

export interface Choice {
  label: string
  value: Value
}

export interface Question {
  type: 'input' | 'textarea' | 'radio' | 'checkbox' | 'select' | 'date'
  name: string
  /** The key of the answer. */
  model?: string
  options?: { required?: boolean; options?: Choice[] | null }
  /** The answer: the values of the ticked choices for "checkbox", the day as "YYYY-MM-DD" for "date". */
  fieldValue?: Value | Value[]
  /** For "select": the label of the chosen value. */
  fieldName?: string
}

/** An empty or unreadable text asks nothing. */
export const readQuestions = (text: string | undefined) => readJsonList<Question>(text) ?? []

export const choicesOf = ({ options }: Question) => options?.options ?? []

/** The values of the answer: one, several or none. */
export const answersTo = ({ fieldValue }: Question) =>
  [fieldValue ?? []].flat().filter((value) => value !== '')

export const hasAnswer = (question: Question) => answersTo(question).length > 0

/** The first question that needs an answer and has none. */
export const firstMissing = (questions: Question[]) =>
  questions.find((question) => question.options?.required && !hasAnswer(question))

/** A value may have been stored as a text that its choice has as a number. */
export const choiceOf = (question: Question, value?: Value) =>
  choicesOf(question).find((choice) => String(choice.value) === String(value))

/** The answer as people read it. Several choices are joined by "、". */
export const answerText = (question: Question) =>
  answersTo(question)
    .map((value) => choiceOf(question, value)?.label ?? value)
    .join('、')
