import { openForm, widget } from '@testing/form'
import { expect, it } from 'vitest'

const RANGE = ['2024-05-01', '2024-05-03']

it.each([
  ['date', '', 'top', ['假期 请选择日期']],
  ['date', '2024-05-01', 'left', ['假期 2024-05-01']],
  ['daterange', RANGE, 'left', ['假期 2024-05-01 至 2024-05-03']],
  ['daterange', RANGE, 'top', ['假期 开始 2024-05-01', '假期 结束 2024-05-03']],
] as const)(
  'screen readers announce the label and the value of a date field: %s, %j, "%s", %j',
  async (type, held, labelPosition, names) => {
    const field = widget('date', '假期', { type, format: 'yyyy-MM-dd', defaultValue: held })
    const form = await openForm([field], { config: { labelPosition } })
    const pickers = [...form.itemOf('假期').querySelectorAll('[aria-haspopup]')]
    expect(pickers.map((picker) => picker.getAttribute('aria-label'))).toEqual(names)
  },
)
