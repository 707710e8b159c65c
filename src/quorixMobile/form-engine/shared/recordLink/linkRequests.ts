import { logUnlessShown } from '@/common/http/failure'
import { getBusinessById } from '@/quorixMobile/foundation/api/businessApi'
import { getDialogDetailsById } from '@/quorixMobile/foundation/api/menuMetaApi'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import type { Form } from '../../runtime/formTypes'
import { PATIENCE_MS } from '../../runtime/pendingWork'
import type { Field } from '../../runtime/types'
import type { BusinessInputValue } from './types'

const AT_ONCE = 6

/**
 * Sends at most `AT_ONCE` requests at the same time. Each further request waits until another one is over. A
 * request is also over if it has had no response for twelve seconds (as long as a save waits), because there
 * may never be one. `onOver` is called at that moment.
 */
function createTurns() {
  const waiting: (() => void)[] = []
  let running = 0

  return async <Answer>(send: () => Promise<Answer>, onOver: () => void) => {
    if (running < AT_ONCE) running++
    else await new Promise<void>((resolve) => waiting.push(resolve))

    let isOver = false
    function end() {
      if (isOver) return
      isOver = true
      onOver()
      const next = waiting.shift()
      if (next) next()
      else running--
    }
    const timer = setTimeout(end, PATIENCE_MS)
    try {
      return await send()
    } finally {
      clearTimeout(timer)
      end()
    }
  }
}

const readLinkedRecord = async ({ instantRoute, businessId }: BusinessInputValue) =>
  (await getBusinessById(instantRoute || ANY_ROUTE, businessId)).data

function createLinkRequests() {
  const inTurn = createTurns()

  /**
   * Returns a function that loads data for a field. Fields that need the same data (the same `key`) share one
   * request. If all these fields are removed before it is the request's turn, the request is not sent.
   */
  function shared<Answer>({ keepsAnswer }: { keepsAnswer: boolean }) {
    const requests = new Map<string, { askers: Field[]; answer: Promise<Answer | undefined> }>()
    return (asker: Field, key: string, send: () => Promise<Answer>) => {
      const known = requests.get(key)
      known?.askers.push(asker)
      if (known) return known.answer

      const askers = [asker]
      let isKept = false
      async function sendIfNeeded() {
        if (!askers.some(({ isAlive }) => isAlive)) return undefined
        const answered = await send()
        isKept = keepsAnswer
        return answered
      }
      const answer = inTurn(sendIfNeeded, () => {
        if (!isKept) requests.delete(key)
      })
      requests.set(key, { askers, answer })
      return answer
    }
  }

  // Linked records are not cached, because they may change while the form is open. Fields only share a
  // request that is still pending.
  const records = shared<Awaited<ReturnType<typeof readLinkedRecord>>>({ keepsAnswer: false })
  const dialogs = shared<Awaited<ReturnType<typeof getDialogDetailsById>>>({ keepsAnswer: true })

  const record = (asker: Field, link: BusinessInputValue) =>
    records(asker, `${link.instantRoute}/${link.businessId}`, () => readLinkedRecord(link))

  return {
    record,
    /** Like `record`, but returns undefined if the request fails, or if the form may not send requests. */
    recordIfAvailable: async (asker: Field, link: BusinessInputValue) =>
      asker.form.isTrusted ? record(asker, link).catch(logUnlessShown) : undefined,
    dialog: async (asker: Field, dialogId: string) =>
      (await dialogs(asker, dialogId, () => getDialogDetailsById(dialogId)))?.data,
  }
}

const byForm = new WeakMap<Form, ReturnType<typeof createLinkRequests>>()

/**
 * Returns the functions that load linked records and the settings of record pickers. All links of a form
 * share these functions. Otherwise a table with hundreds of links to the same record would request this
 * record hundreds of times.
 */
export function linkLoadersOf(form: Form) {
  const requests = byForm.get(form) ?? createLinkRequests()
  byForm.set(form, requests)
  return requests
}
