import { alreadyShown } from '@/common/http/failure'
import type { HttpRequest } from '@/common/http/transport'
import { businessRequest, pageRequest } from '@/quorixMobile/foundation/http/clients'

export interface RequestTask {
  /** Builds the request from the values as they are now; nothing when there is nothing to ask. */
  handleBefore(): HttpRequest | undefined
  handleAfter(data: unknown): void
}

/** Sends the requests of one question, so that an older answer never overwrites a newer one. */
export interface RequestProcessor {
  /** Ends when the task has been answered, has failed or has been overtaken; never rejects. */
  process(task: RequestTask): Promise<void>
}

interface OpenRequest {
  answer: ReturnType<typeof businessRequest>
  askers: number
  abort: () => void
}
const underWay = new Map<string, OpenRequest>()

/** The rows of a table mostly ask the same: one request answers them all. It ends when nobody waits any more. */
function askTogether(send: typeof businessRequest, request: HttpRequest, signal?: AbortSignal) {
  const key = JSON.stringify(request)
  let open = underWay.get(key)
  if (!open) {
    const controller = new AbortController()
    const answer = send({ ...request, signal: controller.signal })
    const isOver = () => underWay.get(key)?.answer === answer && underWay.delete(key)
    answer.then(isOver, isOver)
    open = { answer, askers: 0, abort: () => isOver() && controller.abort() }
    underWay.set(key, open)
  }
  const { answer } = open
  open.askers++
  signal?.addEventListener('abort', () => --open.askers || open.abort())
  return answer
}

const PAUSE_MS = 500

/** Waits until the changes pause, then cancels the open request and sends the latest task's. */
export function createPausingProcessor(): RequestProcessor {
  let newest = 0
  let open: AbortController | undefined

  async function process(task: RequestTask) {
    const number = ++newest
    await new Promise((resolve) => setTimeout(resolve, PAUSE_MS))
    if (number !== newest) return
    open?.abort()
    const request = task.handleBefore()
    if (!request) return
    const { signal } = (open = new AbortController())
    const { data } = await askTogether(pageRequest, request, signal)
    if (!signal.aborted) task.handleAfter(data)
  }

  return { process: (task) => process(task).catch(alreadyShown) }
}

/** Sends every task at once. */
export function createImmediateProcessor(): RequestProcessor {
  let sent = 0
  let applied = 0

  async function process(task: RequestTask) {
    const request = task.handleBefore()
    if (!request) return
    const number = ++sent
    const { data } = await askTogether(businessRequest, request)
    if (number < applied) return
    applied = number
    task.handleAfter(data)
  }

  return { process: (task) => process(task).catch(alreadyShown) }
}
