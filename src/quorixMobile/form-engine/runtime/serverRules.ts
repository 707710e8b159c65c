// Validation by the server. Example: the server refuses a new customer whose name and phone number it already knows.
// The administrator chooses the fields whose values are sent together. Each of these fields gets a rule.
import { businessRequest } from '@/quorixMobile/foundation/http/clients'
import { isTextField } from '../core/definition'
import { buildPluginRequest, paramsWithWidgets } from '../core/pluginRequest'
import { PluginType, type FormPlugin, type FormWidget, type PreparedRule } from '../core/types'
import type { LiveForm } from './liveTypes'

/** Sends the values to the server. Returns its message if it refuses them, or undefined if it accepts them. */
async function askServer(plugin: FormPlugin, form: LiveForm): Promise<string | undefined> {
  // Without the id of the edited record, the server would find the unchanged name of a customer in this very
  // record, and report that the name already exists.
  const edited = { businessId: form.businessinfo.checkedRecordId }
  try {
    const { data } = await businessRequest<{ result?: unknown; message?: string } | null>(
      buildPluginRequest(plugin, form, form.businessinfo, edited),
    )
    return data?.result ? undefined : (data?.message ?? '')
  } catch {
    return '调用校验接口失败，请重试'
  }
}

function createRule(
  plugin: FormPlugin,
  widget: FormWidget,
  others: FormWidget[],
  form: LiveForm,
): PreparedRule {
  return {
    trigger: isTextField(widget) ? 'blur' : 'change',
    source: plugin,
    async validator(_rule, _value, callback) {
      if (form.addorquery === 'query' || !form.isTrusted) return callback()
      const message = await askServer(plugin, form)
      if (message !== undefined) return callback(new Error(message))
      // The server has accepted all values that were sent. So the other fields no longer show its earlier message.
      for (const other of others) form.fieldOf(other)?.check.withdraw(plugin)
      callback()
    },
  }
}

/** Returns the rules with the `model` of their field. */
export function createServerRules(form: LiveForm): { model: string; rule: PreparedRule }[] {
  const plugins = (form.data.config.pluginList ?? []).filter(
    ({ pluginType, remoteInfo, unCheckQuery }) =>
      pluginType === PluginType.validation &&
      remoteInfo?.requestUrl &&
      // With `unCheckQuery`, the server only validates new records.
      !(unCheckQuery && form.editFlag),
  )
  return plugins.flatMap((plugin) => {
    const sent = paramsWithWidgets(plugin.requestParams, form.fieldsMap).map(({ widget }) => widget)
    return sent.map((widget) => {
      const others = sent.filter((other) => other !== widget)
      return { model: widget.model, rule: createRule(plugin, widget, others, form) }
    })
  })
}
