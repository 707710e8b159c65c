import { eventually, see, seeToast, tap } from '@testing/screen'
import { prepareSmallModule } from '@testing/smallModule'
import { expect, test } from 'vitest'
import { mobileModule } from '../../module'

test('a new home page for a group is shown as selected only after the server has accepted it', async () => {
  const params = JSON.stringify({ groupId: 'group-1', groupStyleId: 'group-style-brief' })
  const { backend, shell, open } = prepareSmallModule(mobileModule, {
    identityId: 'identity-wangfang',
    native: { params },
  })
  await open('/groupHomePage')
  await see('简洁公告')
  const current = () => document.querySelector('[aria-checked=true]')?.textContent

  backend.failNext('/modifyGroupStyle', 500)
  await tap('项目看板')
  await seeToast('服务器错误')
  expect(current()).toContain('简洁公告')
  await tap('返回')
  expect(shell.sent('back')).toEqual([{ refresh: '0' }])

  await tap('项目看板')
  await seeToast('切换成功')
  expect(current()).toContain('项目看板')
  await tap('返回')
  await eventually(() => expect(shell.sent('back').at(-1)).toEqual({ refresh: '1' }))
})
