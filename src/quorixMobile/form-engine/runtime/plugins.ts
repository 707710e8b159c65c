// Runs one plugin of the form for the field that triggered it.
import { isRecord } from '@/common/json'
import { calculateField } from '../core/expression'
import { keepOffered, toRemoteOptions, withoutVerdict, withVerdict } from '../core/pluginAnswers'
import { boundParams, buildPluginRequest } from '../core/pluginRequest'
import type { FormPlugin } from '../core/types'
import { openQuestion, type Question } from './newestWord'
import { publishRemoteOptions } from './remoteOptions'
import { createImmediateProcessor, createPausingProcessor, type RequestProcessor } from './requestQueue'
import type { Causes, Field, FieldScope } from './types'

export interface PluginRun {
  field: Field
  plugin: FormPlugin
  /** What led to this run, the plugin itself included. */
  causes: Causes
  /** The form is opening: stored values stay. */
  isStart?: boolean
}

export function handleExpression({ field, plugin, causes }: PluginRun): void {
  const target = field.scope.fieldsMap[plugin.key ?? '']
  const result = calculateField(plugin.expressionArray ?? [], field.scope)
  if (target && result !== undefined) field.setAssignRelationData(target.model, result, causes)
}

/** A failure goes to the field that asked; the other fields of the question are acquitted either way. */
function handleValidateResult(verdict: unknown, { field, plugin }: PluginRun) {
  if (field.scope.row || !isRecord(verdict)) return
  const { rules } = field.form
  for (const { widget } of boundParams(plugin.requestParams, field.scope.fieldsMap)) {
    const { model } = widget
    rules[model] =
      model === field.widget.model ? withVerdict(rules[model], verdict) : withoutVerdict(rules[model])
  }
}

function handRelationSelect(
  list: unknown,
  { field, plugin, causes, isStart }: PluginRun,
  { moment }: Question,
) {
  const { scope } = field
  const target = scope.fieldsMap[plugin.key ?? '']
  if (!target) return
  const options = toRemoteOptions(list, target.options.props)
  publishRemoteOptions(scope, target, options, isStart ? undefined : { causes, moment })
  if (isStart) return
  const value = scope.models[target.model]
  const kept = keepOffered(target, value, options)
  if (kept !== value) field.setAssignRelationData(target.model, kept, causes)
}

function handleReturnDataShow(record: unknown, { field, plugin }: PluginRun, question: Question) {
  if (!isRecord(record)) return
  for (const { widget, argName } of boundParams(plugin.responseParams, field.scope.fieldsMap))
    question.fill(widget.model, record[argName])
}

/** The method type of a plugin whose answer is the values of other fields. */
export const FILLS_FIELDS = '3'

const handlersByMethodType = new Map([
  ['1', handleValidateResult],
  ['2', handRelationSelect],
  [FILLS_FIELDS, handleReturnDataShow],
])

// One for each plugin, form and row: rows that change together must each get their answer.
const processors = new WeakMap<FieldScope, Map<FormPlugin, RequestProcessor>>()

function processorOf({ field, plugin }: PluginRun): RequestProcessor {
  const ofScope = processors.get(field.scope) ?? new Map<FormPlugin, RequestProcessor>()
  const create = field.form.platform === 'pc' ? createPausingProcessor : createImmediateProcessor
  const processor = ofScope.get(plugin) ?? create()
  processors.set(field.scope, ofScope.set(plugin, processor))
  return processor
}

export async function handlePlugins(run: PluginRun): Promise<void> {
  const { field, plugin } = run
  const { form } = field
  if (!form.isTrusted) return
  const handle = handlersByMethodType.get(plugin.remoteInfo?.methodType ?? '')
  // The phone also sends a request whose answer it has no use for.
  if (!plugin.remoteInfo?.requestUrl || (!handle && form.platform === 'pc')) return
  const question = openQuestion(field, run.causes)
  const answered = processorOf(run).process({
    handleBefore: () =>
      field.isAlive ? buildPluginRequest(plugin, field.scope, form.businessinfo) : undefined,
    handleAfter(data) {
      if (field.isAlive) handle?.(data, run, question)
    },
  })
  // A save right after leaving a field needs the verdict, the labels or the values that are on their way.
  form.waitFor(answered)
  await answered
}
