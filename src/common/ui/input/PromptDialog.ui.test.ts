import { prepareMainModule } from '@testing/mainModule'
import { eventually, inputOf, screenText, see, tap, typeInto } from '@testing/screen'
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import PromptDialog from './PromptDialog.vue'

test('the dialog cannot be closed while its text is being sent', async () => {
  const { shell, show } = prepareMainModule()
  let refuse = () => {}
  const submit = vi.fn(() => new Promise<boolean>((resolve) => (refuse = () => resolve(false))))
  await show(PromptDialog, { title: '编辑姓名', label: '姓名', submit })
  await typeInto('姓名', '王芳')

  await tap('确认')
  shell.pressBack()
  await tap('取消')
  refuse()
  await tap('确认')
  expect(submit.mock.calls).toEqual([['王芳'], ['王芳']])
})

test('a text cannot be sent again while the result of the first attempt is unknown', async () => {
  const { show } = prepareMainModule()
  const successes: (() => void)[] = []
  const submit = vi.fn((_: string) => new Promise<boolean>((end) => successes.push(() => end(true))))
  await show(PromptDialog, { title: '添加标签', label: '名称', submit })

  async function sendAndStopWaiting(text: string) {
    await typeInto('名称', text)
    await tap('确认')
    await see('不再等待')
    await tap('不再等待')
    await see('还没有收到结果')
    await tap('确认')
    await eventually(() => expect(screenText()).not.toContain('还没有收到结果'))
  }
  await sendAndStopWaiting('重点')
  await tap('确认')
  await sendAndStopWaiting('重点客户')
  expect(submit.mock.calls).toEqual([['重点'], ['重点客户']])

  successes[0]?.()
  await flushPromises()
  expect(inputOf('名称').value).toBe('重点客户')
  successes[1]?.()
  await eventually(() => expect(screenText()).not.toContain('添加标签'))
})
