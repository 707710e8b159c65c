// Loads the code of field types before a form needs it.
import { prepareDefinition } from '../core/definition'
import type { FormDefinition } from '../core/types'
import { indexWidgets } from '../core/widgetIndex'
import { mobileWidgets } from '../mobile/registry'

export const loadFieldTypes = mobileWidgets.loadWidgets

/**
 * Starts loading the code of all field types in a definition. Call it if the page must wait for other
 * requests before it can show the form.
 */
export function loadFieldsOf(definition?: FormDefinition): void {
  try {
    const { fields, columns } = indexWidgets(prepareDefinition(definition).list)
    void loadFieldTypes([...fields, ...columns].map(({ type }) => type))
  } catch {
    // An invalid definition is ignored here. Only the form itself then fails, and the rest of the page still
    // works.
  }
}
