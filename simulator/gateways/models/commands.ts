// To let a model answer a further command, add a file to commands/ whose default export is a record of
// `ModelCommand`s by name; it is found by itself.
import type { ModelQuery } from '@/common/org/nonStaffApi'
import type { Person } from '../../world/people'
import { Refused, type Db } from '../service'

/** `Question` holds the fields of the request's body that are the command's own. The rows of a page come whole. */
export type ModelCommand<Question = unknown> = (db: Db, question: Question, user: Person) => unknown

const files = import.meta.glob<Record<string, ModelCommand<never>>>('./commands/*.ts', {
  eager: true,
  import: 'default',
})

const commands = new Map<string, ModelCommand<never>>()

for (const [name, command] of Object.values(files).flatMap((file) => Object.entries(file))) {
  if (commands.has(name)) throw new Error(`Two models know the command ${name}.`)
  commands.set(name, command)
}

export function askModel(db: Db, question: ModelQuery, user: Person): unknown {
  const command = commands.get(question.command) as ModelCommand | undefined
  if (!command) throw new Refused(400, `模型不支持该命令：${question.command}`)
  return command(db, question, user)
}
