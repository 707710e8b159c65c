import { startMainModule } from '@testing/mainModule'
import { tap, typeInto } from '@testing/screen'
import { expect, test, vi } from 'vitest'
import PromptDialog from './PromptDialog.vue'

test('cannot be left while it sends, so that what was refused can be sent again', async () => {
  const { shell, show } = startMainModule()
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
