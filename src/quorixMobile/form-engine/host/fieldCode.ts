// The code of field types, fetched before a form asks for it.
import { prepareDefinition } from '../core/definition'
import type { FormDefinition } from '../core/types'
import { indexWidgets } from '../core/widgetIndex'
import { mobileWidgets } from '../mobile/registry'

export const loadFieldTypes = mobileWidgets.loadWidgets

/** For a host that has further answers to wait for: the code comes meanwhile. */
export function loadFieldsOf(definition?: FormDefinition): void {
  try {
    const { fields, columns } = indexWidgets(prepareDefinition(definition).list)
    void loadFieldTypes([...fields, ...columns].map(({ type }) => type))
  } catch {
    // A misshapen definition fails in its form, and must not take the rest of the screen with it.
  }
}
