import { expect, test, vi } from 'vitest'
import { effectScope, reactive } from 'vue'
import { useColumns } from './useColumns'

test('one changed card does not move the other cards', async () => {
  const cards = Array.from({ length: 20 }, (_, index) => ({ id: `record-${index}`, isRead: false }))
  const list = reactive({ rows: cards, count: 2 })
  const heightOf = vi.fn(() => 0)
  const scope = effectScope()
  const columns = scope.run(() => useColumns(list, heightOf, () => {}))!
  const sizes = () => columns.value.map(({ length }) => length)
  await vi.waitFor(() => expect(sizes()).toEqual([10, 10]))

  heightOf.mockClear()
  list.rows = cards.map((card, index) => (index === 3 ? { ...card, isRead: true } : card))
  await vi.waitFor(() => expect(columns.value.flat().filter(({ row }) => row.isRead)).toHaveLength(1))
  expect(heightOf).not.toHaveBeenCalled()
  expect(sizes()).toEqual([10, 10])
  scope.stop()
})
