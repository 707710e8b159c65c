// Functions of the form object that need all fields, including the cells of tables.
import { isRecord } from '@/common/json'
import { getShowText } from '../core/values'
import type { Form } from './formTypes'
import type { LiveField } from './liveTypes'

/** Creates the functions. They are explained in `Form` and `ScriptForm`. */
export const createFunctionsForAllFields = (
  fields: () => LiveField[],
): Pick<Form, 'getCellTexts' | 'getComponent' | 'updateBusinessDataSource' | 'updateTotals'> => ({
  getCellTexts() {
    const useLabels = true
    const defaultDateFormat = undefined
    // The texts of fields outside tables are in `getShowData`. Without these two options, the value alone says the text.
    const cells = fields().filter(({ scope, options }) => scope.row && (options.remote || options.showLabel))
    const texts = cells.map(({ path, widget, value, choices, savedChoices }): [string, unknown] => [
      path,
      getShowText(widget.type, value, useLabels, defaultDateFormat, [...choices, ...savedChoices]),
    ])
    return Object.fromEntries(texts.filter(([, text]) => text))
  },

  getComponent<Widget>(name: string) {
    const named = fields().filter(({ widget }) => `fm-${widget.model}` === name)
    return named.map(({ component, table }) => component ?? table).find(Boolean) as Widget | undefined
  },

  updateBusinessDataSource(_model, { id, keywordValue }) {
    if (!keywordValue) return
    for (const { widget, value, updateSilently } of fields())
      if (widget.type === 'businessinput' && isRecord(value) && value.businessId === id)
        updateSilently({ ...value, businessName: keywordValue })
  },

  updateTotals() {
    for (const { links } of fields()) links.updateTotals()
  },
})
