import { openForm, widget } from '@testing/form'
import { screenText } from '@testing/screen'
import { expect, it, vi } from 'vitest'
import { isBound, isSubForm, prepareDefinition } from '@/quorixMobile/form-engine/core/definition'
import { indexWidgets } from '@/quorixMobile/form-engine/core/widgetIndex'
import { samples } from './samples'

it.each(samples)(
  'the fields of $name serve as columns, and leave a stored row as it is',
  async ({ definition, values }) => {
    const complaints = [vi.spyOn(console, 'warn'), vi.spyOn(console, 'error')]
    const { fields } = indexWidgets(prepareDefinition(definition).list)
    const columns = fields.filter((field) => isBound(field) && !isSubForm(field))
    const row = { ...values, businessId: 'line-1', delFlag: '0' }
    const table = widget('innerbusiness', '明细', { options: columns })
    const form = await openForm([table], { value: { 明细: [row] }, isEdit: true })

    expect(await form.api.getData(false)).toMatchObject({ 明细: [row] })
    expect(form.api.isTouched).toBe(false)
    expect(screenText()).not.toMatch(/undefined|NaN|\[object|Invalid|加载失败/)
    expect(complaints.flatMap(({ mock }) => mock.calls)).toEqual([])
  },
)
