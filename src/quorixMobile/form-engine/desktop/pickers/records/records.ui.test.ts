import { customerLink } from '@simulator/data/menus/customerRecords'
import { openForm, useFormShell, widget } from '@testing/form'
import { eventually, see, tap } from '@testing/screen'
import { afterEach, expect, it } from 'vitest'
import type { WidgetOptions } from '../../../core/types'
import { $layer } from '../../windows/layers'

useFormShell('desktop')
afterEach(() => $layer.closeAll())

/** A table with a batch pick for its link column. */
function openTable(link: WidgetOptions, lines: object[] = [], isEdit = false) {
  const column = widget('businessinput', '关联', { multipleSelect: true, ...link })
  const table = widget('innerbusiness', '明细', { options: [column], showAdd: true })
  return openForm([widget('input', '类别'), table], { value: { 明细: lines }, isEdit })
}

const tickOf = (link: { businessName: string }) => `选择${link.businessName}`

it('picks records over several pages, in the order of ticking, and none that a row links already', async () => {
  const stored = { businessId: 'line-1', delFlag: '1', 关联: customerLink(1) }
  const form = await openTable({ dialogId: 'dialog-customer', validatorRepeatCheck: true }, [stored], true)
  await tap('批量选择关联')
  for (const number of [3, 1, 2]) await tap(tickOf(customerLink(number)))
  await eventually(() => document.querySelector<HTMLElement>('.btn-next')!.click())
  await tap(tickOf(customerLink(12)))
  await see('已选择：3条')
  await tap('确定')

  expect((await form.api.getData()).明细).toMatchObject([
    stored,
    ...[3, 2, 12].map((number) => ({ delFlag: '0', 关联: customerLink(number) })),
  ])
})
