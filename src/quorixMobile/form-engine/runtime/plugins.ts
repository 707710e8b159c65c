// Sends the requests that an administrator has added to the fields of a form (plugins). `pluginEffects.ts` says what
// their responses change.
//
// | a request is sent                                             | its response may replace                           |
// | ------------------------------------------------------------- | -------------------------------------------------- |
// | after a choice (`isChoice`): a value that it contains is new  | all values that are not newer than the request     |
// | when the form opens, or a row is added                        | only default values, or all if `editUpdate` is set |
// | when a missing list of options is loaded again                | only the list                                      |
// | when the user has cancelled the editing of a row ("取消")     | only the list                                      |
//
// "Newer" means: entered after the request was sent, or filled in by the response to a later request. Each request gets
// a `filler` that checks this. `valueTimes.ts` explains how, and what the times `writtenAt` and `filledAt` mean.
import { logUnlessShown } from '@/common/http/failure'
import { isRecord } from '@/common/json'
import { buildPluginRequest, paramsWithWidgets } from '../core/pluginRequest'
import type { FormPlugin } from '../core/types'
import {
  clearOtherFields,
  clearValuesOf,
  needsResponse,
  removeOptions,
  takeResponse,
  usesResponse,
  withdrawVerdict,
  type PluginRun,
} from './pluginEffects'
import {
  createLatestResponseProcessor,
  createDebouncedProcessor,
  type RequestProcessor,
  type RequestTask,
} from './requestProcessors'
import type { FollowUpRequest, Field, FieldScope } from './types'
import { timeOfResults, createScopeFiller, type FieldFiller } from './valueTimes'

/**
 * What is known about the earlier requests of one plugin in one form or table row. Also sends the requests, and only
 * handles the response to the newest one.
 */
interface RequestState extends RequestProcessor {
  /**
   * The fields that are waiting for a response that a save needs. After a reset, some of these fields may no
   * longer exist.
   */
  waitingFields: Set<Field>
  /**
   * The time (see `valueTimes.ts`) at which a response has last filled other fields, or a rejection has cleared them.
   * These fields have this time, too, until they get a newer value. 0 if this has not happened yet. Later responses always
   * replace these values.
   */
  writtenAt: number
  /**
   * The times of all responses that have contained values for other fields. Not only the last one is needed: after the
   * user has cancelled the editing of a row ("取消"), the fields have the values of an earlier response again.
   */
  filledAt: Set<number>
}

// Each plugin has its own state for each form and for each table row. If several rows shared it and changed
// together, only one of them would get its response.
const requestStates = new WeakMap<FieldScope, Map<FormPlugin, RequestState>>()

function requestStateOf(field: Field, plugin: FormPlugin): RequestState {
  const ofScope = requestStates.get(field.scope) ?? new Map<FormPlugin, RequestState>()
  const create = field.form.platform === 'pc' ? createDebouncedProcessor : createLatestResponseProcessor
  const state = ofScope.get(plugin) ?? {
    ...create(),
    waitingFields: new Set(),
    writtenAt: 0,
    filledAt: new Set(),
  }
  requestStates.set(field.scope, ofScope.set(plugin, state))
  return state
}

/**
 * Sends a request without whose response the record would be wrong (see `needsResponse`). It would contain a new choice
 * together with values of the previous one, or a new record would lack values. So each save repeats the request until
 * there is a response. If it stays missing, usually the first two saves fail, and the third one succeeds without it.
 */
function sendRequired(run: PluginRun, state: RequestState, filler: FieldFiller, task: RequestTask): void {
  const { field, plugin, isChoice } = run
  // If the server rejects the request, typed values stay, unless they may belong to an earlier choice. That is the case
  // in a stored record, in a form that is opened again, in a copied row, and after a response with values.
  const isFirstChoice = !state.filledAt.size && !field.isStored && !field.isFilledIn

  function clear() {
    // When a form opens, there is no previous choice.
    if (!isChoice) return
    clearOtherFields(run, filler, isFirstChoice)
    state.writtenAt = filler.moment
  }

  const ask: FollowUpRequest['ask'] = async (unlessRefused) => {
    state.waitingFields.add(field)
    try {
      await state.process({ ...task, handleRefusal: clear, unlessRefused })
    } catch (error) {
      removeOptions(run)
      throw error
    } finally {
      state.waitingFields.delete(field)
    }
  }
  // Calls `ask` now, and again at each save until there is a response. If several attempts get none, calls `clear`.
  field.setFollowUpRequest({ ask, isOpen: () => needsResponse(run, filler), giveUp: clear }, plugin)
}

/**
 * Sends any other request, for example to validate the value, or to load options when the form opens. A save also waits
 * for this response, because the user may tap the save button directly after leaving a field. The save then uses the
 * validation result, or the labels of the options. But if there is no response, the save goes on.
 */
function sendOptional(run: PluginRun, state: RequestState, task: RequestTask): Promise<void> {
  const handleRefusal = () => withdrawVerdict(run)
  const answered = state.process({ ...task, handleRefusal }).catch((error: unknown) => {
    logUnlessShown(error)
    withdrawVerdict(run)
  })
  run.field.form.waitFor(answered)
  return answered
}

/** Sends the request of one plugin and handles the response. Calculations are run by `handleExpression`. */
export async function handlePlugins(run: PluginRun): Promise<void> {
  const { field, plugin, causes, isChoice } = run
  const { form, scope } = field
  if (!form.isTrusted || !plugin.remoteInfo?.requestUrl) return
  // On the desktop, no request is sent if nothing uses the response. The phone sends it anyway, and existing services
  // may rely on that.
  if (form.platform === 'pc' && !usesResponse(run)) return
  const state = requestStateOf(field, plugin)
  const sent = paramsWithWidgets(plugin.requestParams, scope.fieldsMap)
  const sources = sent.map(({ widget }) => ({ scope, model: widget.model }))
  // Usually, this is the current time. But if a slow response has changed the field, its time counts, so that the next
  // response does not replace what the user has entered since. It is never older than the values that are sent now.
  const filler = createScopeFiller(field, causes, timeOfResults(causes, sources, state.writtenAt))
  const task: RequestTask = {
    handleBefore: () => (field.isAlive ? buildPluginRequest(plugin, scope, form.businessinfo) : undefined),
    handleAfter(data) {
      if (field.isAlive) takeResponse(data, run, filler)
      if (isRecord(data)) {
        state.writtenAt = filler.moment
        state.filledAt.add(filler.moment)
      } else if (isChoice && state.filledAt.size) {
        // The service has no values for the new choice, for example another customer. Without this, the phone number that
        // it has returned for the former customer would stay.
        clearValuesOf(state.filledAt, run, filler)
      }
    },
  }
  if (needsResponse(run, filler)) sendRequired(run, state, filler, task)
  else await sendOptional(run, state, task)
}

/**
 * Sends the request of a plugin although nobody has changed the field: the form opens, a row is added, or a missing list
 * of options is loaded again.
 */
export async function runAtStart(field: Field, plugin: FormPlugin): Promise<void> {
  // This request would replace a pending one for the user's choice, which does more: it also clears old values.
  const isAnyFieldWaiting = [...requestStateOf(field, plugin).waitingFields].some(({ isAlive }) => isAlive)
  if (!isAnyFieldWaiting) await handlePlugins({ field, plugin, causes: [plugin], isChoice: false })
}
