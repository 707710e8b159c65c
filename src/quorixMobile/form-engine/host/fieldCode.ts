// Loads the code of field types early, so that a form can open without waiting for it.
import { prepareDefinition } from '../core/definition'
import type { FormDefinition } from '../core/types'
import { indexWidgets } from '../core/widgetIndex'
import { mobileWidgets } from '../mobile/registry'

export const loadFieldTypes = mobileWidgets.loadWidgets

/**
 * Starts loading the code of all field types in a form. Call it while the page is still waiting for other
 * requests. The form then opens sooner.
 */
export function preloadMobileFieldCode(definition?: FormDefinition): void {
  try {
    const { fields, columns } = indexWidgets(prepareDefinition(definition).list)
    void loadFieldTypes([...fields, ...columns].map(({ type }) => type))
  } catch {
    // Ignores an invalid definition. The form itself will then fail, but an error here would break the whole
    // page.
  }
}
