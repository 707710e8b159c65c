import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { installShell } from '../../testing/shell'
import { useTipFlags } from './useTipFlags'

test('hiding a tip does not bring back the tips that were hidden on other pages', async () => {
  const shell = installShell()
  const tips = useTipFlags({ moreTip: '0' })
  expect([tips.shows('homeTip'), tips.shows('moreTip')]).toEqual([true, false])

  void tips.change({ homeTip: '0' })
  void tips.change({ organTip: '0' })
  const [first, ...later] = shell.callsOf('example')
  first?.answer({ homeTip: '1', moreTip: '1' })
  await flushPromises()
  expect(tips.flags.value).toEqual({ homeTip: '0', organTip: '0', moreTip: '1' })

  for (const call of later) call.answer({ fastTip: '0' })
  await flushPromises()
  expect(shell.sent('example').at(-1)).toMatchObject({
    query: { homeTip: '0', organTip: '0', fastTip: '0' },
  })
})
