// Sends the requests that an administrator has added to the fields of a form (plugins). `pluginEffects.ts` says what
// their responses change.
import { logUnlessShown } from '@/common/http/failure'
import { buildPluginRequest } from '../core/pluginRequest'
import type { FormPlugin } from '../core/types'
import { createPluginEffect, type PluginRun } from './pluginEffects'
import { createPluginStore } from './pluginStore'
import { createRequestProcessor, type RequestProcessor, type RequestTask } from './requestProcessors'
import type { Field } from './types'

/** The requests of one plugin in one form or table row. Only the response to the newest one is used. */
interface PluginRequests {
  processor: RequestProcessor
  /** The field that waits for the response. Undefined if no request is pending. */
  waitingField?: Field
}

const requestsOf = createPluginStore(
  // The desktop waits for a pause between the user's changes. The phone sends each request immediately.
  ({ form }): PluginRequests => ({
    processor: createRequestProcessor({ waitsForPause: form.platform === 'pc' }),
  }),
)

/** Sends the request of one plugin and handles the response. Calculations are run by `handleExpression`. */
export async function handlePlugins(run: PluginRun): Promise<void> {
  const { field, plugin } = run
  const { form, scope } = field
  if (!form.isTrusted || !plugin.remoteInfo?.requestUrl) return
  /** What the response changes in the form. Undefined if it changes nothing. */
  const effect = createPluginEffect(run)
  // On the desktop, no request is sent if nothing uses the response. The phone sends it anyway, and existing services
  // may rely on that.
  if (form.platform === 'pc' && !effect) return

  const requests = requestsOf(field, plugin)

  /**
   * Sends the request. `setFollowUpRequest` passes `undefinedIfRefused`, so that a first server error does not count as a
   * rejection yet.
   */
  async function ask(undefinedIfRefused?: RequestTask['undefinedIfRefused']) {
    requests.waitingField = field
    try {
      await requests.processor.process({
        handleBefore: () =>
          field.isAlive ? buildPluginRequest(plugin, scope, form.businessinfo) : undefined,
        handleAfter: (data) => effect?.takeResponse(data),
        handleRefusal: () => effect?.takeRejection(),
        undefinedIfRefused,
      })
    } catch (error) {
      effect?.takeMissingResponse?.()
      throw error
    } finally {
      if (requests.waitingField === field) requests.waitingField = undefined
    }
  }

  if (effect?.isRecordWrongWithoutResponse()) {
    // Each save repeats the request until there is a response. If several attempts get none, the record can be saved
    // without it, as after a rejection.
    field.setFollowUpRequest(
      { ask, isStillNeeded: effect.isRecordWrongWithoutResponse, giveUp: effect.takeRejection },
      plugin,
    )
  } else {
    // A save also waits for this response, for example for a validation result. But if there is none, the save goes on.
    const answered = ask().catch(logUnlessShown)
    form.waitFor(answered)
    await answered
  }
}

/**
 * Sends the request of a plugin although nobody has changed the field: the form opens, a row is added, or a missing list
 * of options is loaded again.
 */
export async function runAtStart(field: Field, plugin: FormPlugin): Promise<void> {
  // This request would replace a pending one for the user's choice, which does more: it also clears old values. (After a
  // reset of the form, the field that is waiting may no longer exist.)
  if (requestsOf(field, plugin).waitingField?.isAlive) return
  await handlePlugins({ field, plugin, causes: [plugin], areOldValuesWrong: false })
}
