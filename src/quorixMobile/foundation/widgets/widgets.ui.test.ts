import { prepareMainModule } from '@testing/mainModule'
import { screenText, see, tap, typeInto } from '@testing/screen'
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import PageFrame from '@/common/ui/PageFrame.vue'
import RightMoreBtn from './RightMoreBtn.vue'
import WqPopupDown from './WqPopupDown.vue'

test('the drop-down panel closes when the user taps outside', async () => {
  const { wrapper } = await prepareMainModule().show(WqPopupDown)
  const panel = wrapper.getComponent(WqPopupDown)
  const anchor = document.createElement('div')
  anchor.getBoundingClientRect = () => new DOMRect(0, 76, 390, 44)
  vi.useFakeTimers()
  panel.vm.open(anchor)
  await vi.advanceTimersByTimeAsync(500)
  expect(panel.attributes('style')).toContain('top: 120px')
  await panel.get('.van-overlay').trigger('click')
  await vi.advanceTimersByTimeAsync(0)
  expect(panel.emitted('change')).toEqual([[true], [false]])
})

test('text typed into a drop-down panel does not count as an unsaved change', async () => {
  vi.useRealTimers()
  const { shell, show } = prepareMainModule()
  const { wrapper } = await show(() =>
    h(PageFrame, () => h(WqPopupDown, () => h('input', { placeholder: '客户' }))),
  )
  const panel = wrapper.getComponent(WqPopupDown)
  panel.vm.open(document.body)
  await vi.waitFor(() => panel.get('input'))
  await typeInto('客户', '新叶')
  await vi.dynamicImportSettled()
  panel.vm.close()
  await vi.waitFor(() => expect(panel.emitted('change')).toHaveLength(2))
  expect(shell.pressBack()).toBe(false)
})

test('the "more" button only offers the allowed actions', async () => {
  const [fold, onClickAdd] = [vi.fn(), vi.fn()]
  const button = () => h(RightMoreBtn, { typeName: '评论', onClickAdd })
  await prepareMainModule().show(() => h('div', { onClick: fold }, button()))
  await tap('更多')
  await see('新建评论')
  expect(screenText()).not.toContain('筛选')
  await tap('新建评论')
  expect([onClickAdd.mock.calls.length, fold.mock.calls.length]).toEqual([1, 0])
})
