// Commands for models. A model is a service that the administrators of a unit have set up on the server. Each
// request to a model names a command.
// To add commands, create a file in commands/ whose default export is an object. Each key is the name of a
// command, and each value is a `ModelCommand`. The file needs no import.
import type { ModelQuery } from '@/common/org/nonStaffApi'
import type { Person } from '../../world/people'
import { Refused, type Db } from '../service'

/**
 * A function that carries out a command. If the result is a list, the function returns all rows, and the
 * service selects the requested page. `Question` is the type of the additional fields in the request.
 */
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

/** Runs the command that a request names. Throws if no model has this command. */
export function runModelCommand(db: Db, question: ModelQuery, user: Person): unknown {
  const command = commands.get(question.command) as ModelCommand | undefined
  if (!command) throw new Refused(400, `模型不支持该命令：${question.command}`)
  return command(db, question, user)
}
