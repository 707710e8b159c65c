// What a post type asks of those who apply for it. The list travels as JSON text, in both directions, and comes back
// whole: a field that we don't know goes back as it came.
import { readJsonList } from '@/common/json'

export interface Choice {
  label: string
  value: string
}

export interface Question {
  type: 'input' | 'textarea' | 'radio' | 'checkbox' | 'select' | 'date'
  name: string
  /** The key of the answer. */
  model?: string
  options?: { required?: boolean; options?: Choice[] | null }
  /** The answer: the values of the ticked choices for "checkbox", the day as "YYYY-MM-DD" for "date". */
  fieldValue?: string | string[]
  /** For "select": the label of the chosen value. */
  fieldName?: string
}

/** An empty or unreadable text asks nothing. */
export const readQuestions = (text: string | undefined) => readJsonList<Question>(text) ?? []

export const choicesOf = ({ options }: Question) => options?.options ?? []

export const hasAnswer = ({ fieldValue }: Question) => Boolean(fieldValue?.length)

/** The first question that needs an answer and has none. */
export const firstMissing = (questions: Question[]) =>
  questions.find((question) => question.options?.required && !hasAnswer(question))

const labelOf = (question: Question, value: string) =>
  choicesOf(question).find((choice) => choice.value === value)?.label ?? value

/** The answer as people read it. Several choices are joined by "、". */
export const answerText = (question: Question) =>
  [question.fieldValue ?? []]
    .flat()
    .map((value) => labelOf(question, value))
    .join('、')
