import type { HttpRequest } from '@/common/http/transport'
import type { FormPlugin, FormWidget, PluginParam } from './types'
import { toKeyString } from './values'

/** The fields of a form, or the cells of one row. */
export interface FieldValues {
  /** By widget key. */
  readonly fieldsMap: Record<string, FormWidget>
  readonly models: Record<string, unknown>
}

export const isCalculation = (plugin: FormPlugin) => plugin.pluginType === '4'

/** The plugins that run when this widget's value changes. Those of type "1" are rules and run with the checks. */
export const pluginsTriggeredBy = (widget: FormWidget, plugins: FormPlugin[]) =>
  plugins.filter((plugin) =>
    isCalculation(plugin)
      ? plugin.expressionArray?.some(({ key }) => key === widget.key)
      : plugin.pluginType !== '1' && plugin.requestParams?.some(({ bindKey }) => bindKey === widget.key),
  )

/** Each parameter with its widget; one that names no widget is left out. */
export const boundParams = (params: PluginParam[] | undefined, fieldsMap: FieldValues['fieldsMap']) =>
  (params ?? []).flatMap(({ bindKey, argName }) => {
    const widget = bindKey ? fieldsMap[bindKey] : undefined
    return widget ? [{ argName, widget }] : []
  })

/** A GET carries key strings, a POST the values themselves. Empty values, 0 among them, are left out. */
export function buildPluginRequest(
  { requestParams, remoteInfo }: FormPlugin,
  { fieldsMap, models }: FieldValues,
  { businessId, menuId }: { businessId?: string; menuId?: string } = {},
): HttpRequest {
  const isGet = remoteInfo?.requestTypeName === 'GET'
  const fields: Record<string, unknown> = {}
  for (const { argName, widget } of boundParams(requestParams, fieldsMap)) {
    const value = models[widget.model]
    if (value) fields[argName] = isGet ? toKeyString(widget.type, value) : value
  }
  if (businessId) fields.businessId = businessId
  if (menuId) fields.menuId = menuId
  const url = remoteInfo?.requestUrl ?? ''
  return isGet ? { url, params: fields } : { url, method: 'POST', data: fields }
}
