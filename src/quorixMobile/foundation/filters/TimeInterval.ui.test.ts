import { prepareMainModule } from '@testing/mainModule'
import { seeToast, tap } from '@testing/screen'
import { chooseOnWheels } from '@testing/wheels'
import { expect, test, vi } from 'vitest'
import TimeInterval from './TimeInterval.vue'
import type { TimeChoice } from './timePresets'

const RANGE: TimeChoice = { timeInterval: '9999', name: '', timeMin: '2025-05-10', timeMax: '2025-05-12' }

async function openWith(choice: Partial<TimeChoice>) {
  const onData = vi.fn()
  const { wrapper } = await prepareMainModule().show(TimeInterval, { onData })
  const picker: { openTimeInterval(choice: object): void } = wrapper.findComponent(TimeInterval).vm
  picker.openTimeInterval(choice)
  return onData
}

const confirmRange = () => document.querySelector<HTMLElement>('.van-dialog__confirm')?.click()

test('a preset period replaces a custom range', async () => {
  const onData = await openWith(RANGE)
  await tap('全部')
  document.querySelectorAll<HTMLElement>('.option-row')[1]!.click()
  expect(onData.mock.calls).toEqual([[{ timeInterval: '', name: '全部', timeMin: '', timeMax: '' }]])
})

test.each([{}, { ...RANGE, timeMax: '2025-05-09' }])(
  'an empty or reversed custom range is rejected: %j',
  async (choice) => {
    const onData = await openWith(choice)
    await tap('自定义时间')
    confirmRange()
    await seeToast('开始时间不能大于结束时间')
    expect(onData).not.toHaveBeenCalled()
  },
)

test('a custom range can be a single day', async () => {
  const onData = await openWith(RANGE)
  await tap('自定义时间')
  await tap('开始时间2025-05-10')
  await chooseOnWheels('11日')
  await tap('结束时间2025-05-12')
  await tap('11日')
  await tap('取消')
  confirmRange()
  const [timeMin, timeMax] = ['2025-05-11', '2025-05-11']
  expect(onData.mock.calls).toEqual([
    [{ timeInterval: '9999', name: `${timeMin}~${timeMax}`, timeMin, timeMax }],
  ])
})
