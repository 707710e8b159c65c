import { getBusinessById } from '@/quorixMobile/foundation/api/businessApi'
import { getDialogDetailsById } from '@/quorixMobile/foundation/api/menuMetaApi'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import type { Field, Form } from '../../runtime/types'
import type { BusinessInputValue } from './types'

const AT_ONCE = 6

/** Lets `AT_ONCE` requests be under way; the others wait their turn. */
function createTurns() {
  const waiting: (() => void)[] = []
  let running = 0

  return async <Answer>(send: () => Promise<Answer>) => {
    if (running < AT_ONCE) running++
    else await new Promise<void>((resolve) => waiting.push(resolve))
    try {
      return await send()
    } finally {
      const next = waiting.shift()
      if (next) next()
      else running--
    }
  }
}

const readLinkedRecord = async ({ instantRoute, businessId }: BusinessInputValue) =>
  (await getBusinessById(instantRoute || ANY_ROUTE, businessId)).data

function createLinkRequests() {
  const inTurn = createTurns()

  /** One request for all who ask under a key. It is not sent if they have all gone before its turn. */
  function shared<Answer>({ keepsAnswer }: { keepsAnswer: boolean }) {
    const requests = new Map<string, { askers: Field[]; answer: Promise<Answer | undefined> }>()
    return (asker: Field, key: string, send: () => Promise<Answer>) => {
      const known = requests.get(key)
      known?.askers.push(asker)
      if (known) return known.answer

      const askers = [asker]
      const answer = inTurn(async () => {
        let isKept = false
        try {
          if (!askers.some(({ isAlive }) => isAlive)) return undefined
          const answered = await send()
          isKept = keepsAnswer
          return answered
        } finally {
          if (!isKept) requests.delete(key)
        }
      })
      requests.set(key, { askers, answer })
      return answer
    }
  }

  // A record may change while the form is open, so only a request under way is shared.
  const records = shared<Awaited<ReturnType<typeof readLinkedRecord>>>({ keepsAnswer: false })
  const dialogs = shared<Awaited<ReturnType<typeof getDialogDetailsById>>>({ keepsAnswer: true })

  return {
    record: (asker: Field, link: BusinessInputValue) =>
      records(asker, `${link.instantRoute}/${link.businessId}`, () => readLinkedRecord(link)),
    dialog: async (asker: Field, dialogId: string) =>
      (await dialogs(asker, dialogId, () => getDialogDetailsById(dialogId)))?.data,
  }
}

const byForm = new WeakMap<Form, ReturnType<typeof createLinkRequests>>()

/** What the links of one form ask by themselves. A table starts hundreds of them, mostly for the same few things. */
export function linkRequestsOf(form: Form) {
  const requests = byForm.get(form) ?? createLinkRequests()
  byForm.set(form, requests)
  return requests
}
