import { choicesOf, type Choice, type Question } from '@/smallModules/questions/questions'
import type { JoinApplication } from '../../api/joinApi'

/** One line of the form. */
export interface ApplicationRow {
  label: string
  kind: 'input' | 'time' | 'industry' | 'radio'
  /** Of the question that it answers. */
  key?: string
  value: string | number
  /** What is shown for the value. */
  text: string
  choices?: Choice[]
}

const row = (label: string, kind: ApplicationRow['kind'], key?: string): ApplicationRow => ({
  label,
  kind,
  key,
  value: '',
  text: '',
})

export const REASON = 'applyReason'

/** The same for every unit. A question of the unit's own may ask for the education, and then gets it from here. */
export const usualRows = () => [
  row('学历', 'input', 'xueli'),
  row('工作单位', 'input'),
  row('入职时间', 'time'),
  row('工作行业', 'industry'),
  row('目前职位', 'input'),
  row('申请原因', 'input', REASON),
]

/** Only text questions and those with one answer of several are asked here; the latter start at their first. */
export const questionRows = (questions: Question[]): ApplicationRow[] =>
  questions.flatMap((question) => {
    const { type, name, model } = question
    if (!model) return []
    if (type === 'input') return [row(name, 'input', model)]
    const choices = choicesOf(question)
    const [first] = choices
    return type === 'radio' && first
      ? [{ ...row(name, 'radio', model), value: first.value, text: first.label, choices }]
      : []
  })

/** Of two lines with one key the later counts, unless it was left empty. */
const valuesOf = (rows: ApplicationRow[]) =>
  new Map(rows.filter(({ value }) => value !== '').map(({ key, value }) => [key, value]))

/** Answers that go to no question follow the reason, where every administrator reads them. */
function reasonOf(rows: ApplicationRow[], questions: Question[] = []) {
  const values = valuesOf(rows)
  const isSent = ({ key, value }: ApplicationRow) =>
    values.get(key) === value && questions.some(({ model }) => model && model === key)
  const reasons = rows.filter(({ key }) => key === REASON).map(({ text }) => text)
  const others = rows.filter((one) => one.text && one.key !== REASON && !isSent(one))
  return [...reasons, ...others.map(({ label, text }) => `${label}：${text}`)].filter(Boolean).join('\n')
}

export type Target = Pick<
  JoinApplication,
  'enterpriseId' | 'enterpriseName' | 'organId' | 'organName' | 'userPostTypeName'
> & { postTypeId: string }

/** Without a post type there are no `questions`, and a record stands in the place of their list. */
export function applicationOf(
  target: Target,
  rows: ApplicationRow[],
  questions?: Question[],
): JoinApplication {
  const { postTypeId, enterpriseId, enterpriseName, organId, organName, userPostTypeName } = target
  const values = valuesOf(rows)
  const answered = questions?.map((question) =>
    question.model ? { ...question, fieldValue: values.get(question.model) ?? '' } : question,
  )
  return {
    enterpriseId,
    enterpriseName,
    organId,
    organName,
    userPostTypeId: postTypeId,
    userPostTypeName,
    applyReason: reasonOf(rows, questions),
    customArgs: JSON.stringify(answered ?? {}),
  }
}
