// Plugins are calculations and requests that an administrator has added to the fields of a form. `plugins.ts` sends the
// requests. The response can contain three things, and each has a file of its own that says what it changes.
import { ResponseContent, type FormPlugin } from '../core/types'
import { createOptionsEffect } from './pluginOptions'
import { createValuesEffect } from './pluginValues'
import { createVerdictEffect } from './pluginVerdict'
import type { Causes, Field } from './types'

export interface PluginRun {
  /**
   * The field that has changed. The plugin uses its value. But if the form opens or a row is added, this is the field to
   * which the administrator has added the plugin.
   */
  field: Field
  plugin: FormPlugin
  /** What has led to this run (see `Causes`). This plugin is the last entry. */
  causes: Causes
  /**
   * True if the field has a new value. What other fields contain because of the previous one is then removed. False if the
   * form opens, a row is added, or options are loaded again.
   */
  areOldValuesWrong: boolean
}

/** What a request changes in the form. */
export interface PluginEffect {
  isRecordWrongWithoutResponse: () => boolean
  takeResponse: (data: unknown) => void
  /**
   * Removes what belongs to the previous value of the field. Call it if the server has rejected the request, or does not
   * respond after several attempts.
   */
  takeRejection: () => void
  /** Call it if there is no response, but the request may be sent again. */
  takeMissingResponse?: () => void
}

/**
 * Returns undefined if the response changes nothing. Call it when the request is sent, not when the response arrives.
 * Otherwise the response would replace what the user has entered in the meantime.
 */
export function createPluginEffect(run: PluginRun): PluginEffect | undefined {
  const content = run.plugin.remoteInfo?.methodType
  if (content === ResponseContent.verdict) return createVerdictEffect(run)
  if (content === ResponseContent.options) return createOptionsEffect(run)
  if (content === ResponseContent.values) return createValuesEffect(run)
  return undefined
}
