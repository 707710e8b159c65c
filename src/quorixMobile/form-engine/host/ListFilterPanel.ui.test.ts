import { widget } from '@testing/form'
import { prepareMainModule } from '@testing/mainModule'
import { eventually, see, tap } from '@testing/screen'
import { expect, it, vi } from 'vitest'
import ListFilterPanel from './ListFilterPanel.vue'

it('a new list filter does not select default values', async () => {
  const page = prepareMainModule()
  const onConfirm = vi.fn()
  const definition = { list: [widget('board', '看板'), widget('organ', '部门', { defValve: true })] }
  await page.show(ListFilterPanel, { menuId: 'menu-repair', values: {}, definition, onConfirm })
  await see('看板')
  for (const button of ['确定', '重置', '确定']) await tap(button)
  await eventually(() => expect(onConfirm).toHaveBeenCalledTimes(2))
  const empty = { 看板: [], 部门: [] }
  expect(onConfirm.mock.calls.map(([values]) => values as unknown)).toEqual([empty, empty])
})
