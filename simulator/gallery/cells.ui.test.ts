/*
 * Turns the fields of each sample form into the columns of one table and opens it with a filled
 * row and an empty row. Both rows must come back unchanged, without broken text on the screen or
 * console output.
 */
import { openForm, widget } from '@testing/form'
import { comparableValue } from '@testing/formUser'
import { screenText } from '@testing/screen'
import { expect, it, vi } from 'vitest'
import { isIncludedInValues, isSubForm, prepareDefinition } from '@/quorixMobile/form-engine/core/definition'
import { indexWidgets } from '@/quorixMobile/form-engine/core/widgetIndex'
import { samples } from './samples'

it.each(samples)(
  'all fields of a sample form also work as table columns ($name)',
  async ({ definition, values, menuId }) => {
    // The spies must exist before the form opens, or messages from the first rendering would be
    // missed.
    const complaints = [vi.spyOn(console, 'warn'), vi.spyOn(console, 'error')]
    const { fields } = indexWidgets(prepareDefinition(definition).list)
    const columns = fields.filter((field) => isIncludedInValues(field) && !isSubForm(field))
    // Also holds the values of sub-forms, which get no column. They must survive in the row as
    // well.
    const row = { ...values, businessId: 'line-1', delFlag: '0' }
    const unset = Object.fromEntries(columns.map(({ model }) => [model, null]))
    const table = widget('innerbusiness', '明细', { options: columns })
    const form = await openForm([table], { menuId, value: { 明细: [row, unset] }, isEdit: true })

    const { 明细: rows } = (await form.api.getData(false)) as { 明细: unknown[] }
    expect(rows[0]).toMatchObject(row)
    expect(comparableValue(rows[1])).toEqual({ index: 1 })
    expect(form.api.isTouched).toBe(false)
    expect(screenText()).not.toMatch(/undefined|NaN|\[object|Invalid|加载失败/)
    expect(complaints.flatMap(({ mock }) => mock.calls)).toEqual([])
  },
)
