// Plugins are calculations and requests that an administrator has added to the fields of a form. This file says
// what the response to such a request changes, and what happens if there is no response. `plugins.ts` sends the
// requests.
//
// Most of them load values for other fields, for example the phone number of a customer. If the user chooses another
// customer, the old value of such a field is replaced, cleared or kept:
//
// | the old value                                  | the response has values | it has none | a rejection |
// | ---------------------------------------------- | ----------------------- | ----------- | ----------- |
// | comes from an earlier response of this plugin  | replaced                | cleared     | cleared     |
// | was typed by the user                          | replaced                | kept        | kept        |
// | is another one, for example from the record    | replaced                | kept        | cleared     |
//
// A response without values can mean, for example, that a product has no special price. The usual price must then stay.
// Whatever is newer than the request is always kept (see `valueTimes.ts`).
import { clone } from '@/common/clone'
import { isRecord } from '@/common/json'
import { paramsWithWidgets } from '../core/pluginRequest'
import { clearedValueOf, keepOffered, withoutVerdictRule, withVerdict } from '../core/pluginResponses'
import { isBlank } from '../core/rules'
import type { FormPlugin, FormWidget } from '../core/types'
import { optionsFrom, sendOptionsToWidget } from './remoteOptions'
import type { Causes, Field } from './types'
import type { FieldFiller } from './valueTimes'
import { wasGiven } from './wasGiven'

export interface PluginRun {
  field: Field
  plugin: FormPlugin
  /** What has led to this run (see `Causes`). This plugin is the last entry. */
  causes: Causes
  /**
   * True if the field has a new value. What belongs to the previous one is then removed. False if the form opens, a row is
   * added, or options are loaded again.
   */
  isChoice: boolean
}

/** The `methodType` of plugins whose response says whether the value is valid. */
const VALIDATES = '1'

/** The `methodType` of plugins whose response contains the options of another field. */
export const OFFERS_CHOICES = '2'

/** The `methodType` of plugins whose response contains the values of other fields. */
export const FILLS_FIELDS = '3'

const methodOf = ({ plugin }: PluginRun) => plugin.remoteInfo?.methodType ?? ''

/** Returns false if the response changes nothing. */
export const usesResponse = (run: PluginRun) =>
  [VALIDATES, OFFERS_CHOICES, FILLS_FIELDS].includes(methodOf(run))

/** The validation result that removes the server's earlier messages. */
const VALID = { result: true }

/**
 * Shows the server's message at the field that has sent the request. Removes the server's earlier messages
 * from all other fields in the request.
 */
function showVerdict(verdict: unknown, { field, plugin }: PluginRun) {
  if (!field.isAlive || field.scope.row || !isRecord(verdict)) return
  const { rules } = field.form
  for (const { widget } of paramsWithWidgets(plugin.requestParams, field.scope.fieldsMap)) {
    const { model } = widget
    rules[model] =
      model === field.widget.model ? withVerdict(rules[model], verdict) : withoutVerdictRule(rules[model])
  }
}

/**
 * Sets the options of the field that the plugin names. If `list` is undefined, this field has no options until
 * they are loaded again.
 * Set `causes` if the user has chosen something. The field then loses its value if `list` does not contain it.
 */
function offer(list: unknown[] | undefined, { field, plugin }: PluginRun, causes?: Causes) {
  const { scope } = field
  const target = scope.fieldsMap[plugin.key ?? '']
  if (!field.isAlive || !target) return
  const options = list && optionsFrom(list, target)
  sendOptionsToWidget(scope, target, options, causes)
  if (!causes) return
  const value = scope.models[target.model]
  const kept = keepOffered(target, value, options ?? [])
  if (kept !== value) field.setAssignRelationData(target.model, kept, causes)
}

/** Returns the fields that get a value from the response. */
export const filledBy = ({ field, plugin }: PluginRun) =>
  paramsWithWidgets(plugin.responseParams, field.scope.fieldsMap)

/** Returns true if the field must have a value, but the user cannot enter one. */
const isRequiredAndLocked = ({ rules, options }: FormWidget) =>
  Boolean(options.disabled || options.isShowText) && !!rules?.some(({ required }) => required)

/**
 * Returns a function that says which fields keep their value. After a choice, none does. But when a form opens, the
 * agreed price in an old order must not be replaced by the price of today.
 */
function keptFields(run: PluginRun): (widget: FormWidget) => boolean {
  const { field, plugin, isChoice } = run
  if (isChoice || plugin.editUpdate) return () => false
  const isGiven = ({ model }: FormWidget) => wasGiven(field, model)
  // The fields of a stored record are only filled if all are empty.
  if (!field.isStored || !filledBy(run).some(({ widget }) => isGiven(widget))) return isGiven
  // But an empty field that is required and locked is always filled, because the user could not save otherwise.
  // This happens if the field was added to the form after the record was saved.
  return (widget) => !isBlank(field.scope.models[widget.model]) || !isRequiredAndLocked(widget)
}

/**
 * Writes the values of the response into other fields. If it contains no value for a field, the field is cleared. After a
 * choice, it is also cleared in the record. Otherwise it becomes undefined, which is not sent, so the record keeps its old
 * value.
 */
function fillFields(record: Record<string, unknown>, run: PluginRun, filler: FieldFiller) {
  const isKept = keptFields(run)
  for (const { widget, argName } of filledBy(run)) {
    const noValue = run.isChoice ? clearedValueOf(widget) : undefined
    if (!isKept(widget)) filler.fill(widget.model, clone(record[argName]) ?? noValue)
  }
}

/** Clears the fields that still contain a value from an earlier response of this plugin. */
function clearEarlierValues(run: PluginRun, filler: FieldFiller, earlier: readonly FieldFiller[]) {
  for (const { widget } of filledBy(run)) {
    const { model } = widget
    const isFromPlugin = earlier.some((one) => one.hasFilled(model))
    // Writes without `fill`, so that the field keeps its old time. The usual price may arrive later, and must then be
    // written.
    if (isFromPlugin && filler.mayFill(model))
      run.field.setAssignRelationData(model, clearedValueOf(widget), filler.causes)
  }
}

/**
 * Uses the response: as a validation result, as options, or as the values of other fields. `earlier` contains the fillers
 * of the earlier requests of this plugin.
 */
export function takeResponse(
  data: unknown,
  run: PluginRun,
  filler: FieldFiller,
  earlier: readonly FieldFiller[],
): void {
  const method = methodOf(run)
  if (method === VALIDATES) showVerdict(data, run)
  if (method === OFFERS_CHOICES)
    offer(Array.isArray(data) ? data : [], run, run.isChoice ? filler.causes : undefined)
  if (method !== FILLS_FIELDS) return
  if (isRecord(data)) fillFields(data, run, filler)
  else if (run.isChoice) clearEarlierValues(run, filler, earlier)
}

/**
 * Removes what belongs to the previous value. Call it if the server has rejected the request, or does not respond after
 * several attempts.
 */
export function takeRejection(run: PluginRun, filler: FieldFiller): void {
  const method = methodOf(run)
  // The new value is validated when the form is saved.
  if (method === VALIDATES) showVerdict(VALID, run)
  // When a form opens, there is no previous choice.
  if (!run.isChoice) return
  if (method === OFFERS_CHOICES) offer(undefined, run, filler.causes)
  if (method === FILLS_FIELDS)
    for (const { widget } of filledBy(run)) filler.empty(widget.model, clearedValueOf(widget))
}

/**
 * Call it if there is no response, but the request may be sent again. Removes the server's message about the previous
 * value, and the options that belong to the previous choice. When the user taps the field, they are loaded again.
 */
export function takeMissingResponse(run: PluginRun): void {
  const method = methodOf(run)
  if (method === VALIDATES) showVerdict(VALID, run)
  if (method === OFFERS_CHOICES && run.isChoice) offer(undefined, run)
}

/**
 * Returns true if the record would be wrong without the response:
 * - The user has chosen something, and other fields need values or options that belong to this choice.
 * - A new record opens with a value in this field, and the response fills empty fields. A stored record already has its
 *   values. Table rows are left out, because a copied row repeats such a request as if the user had chosen something.
 *   The response would then replace an agreed price.
 */
export function needsResponse(run: PluginRun, filler: FieldFiller): boolean {
  const { field, plugin, isChoice } = run
  const method = methodOf(run)
  if (method === OFFERS_CHOICES) return isChoice && !!field.scope.fieldsMap[plugin.key ?? '']
  if (method !== FILLS_FIELDS) return false
  const isInNewRecord = !isBlank(field.value) && !field.isStored && !field.scope.row
  const isKept = keptFields(run)
  return (
    (isChoice || isInNewRecord) &&
    filledBy(run).some(({ widget }) => !isKept(widget) && filler.mayFill(widget.model))
  )
}
