import { openAccount } from '@testing/account'
import { eventually, inputOf, screenText, see, seeToast, tap, typeInto } from '@testing/screen'
import { expect, test, vi } from 'vitest'
import { sendEnterpriseValidateCode, sendPersonalValidateCode } from '../../api/accountSecurityApi'

const MOBILE = '13800000002'
const WRONG = '密码输入错误，请重新输入'

async function tryPassword(password: string) {
  await typeInto('请输入密码', password)
  expect(screenText()).not.toContain(WRONG)
  await tap('确定, 进入系统')
}

test('a warning appears after three wrong passwords', async () => {
  const { shell } = await openAccount('/independentpwdmain', { pageType: '3' })
  for (const password of ['wrong-1', 'wrong-2', 'wrong-3']) {
    expect(screenText()).not.toContain('已达上限')
    await tryPassword(password)
    await see(WRONG)
  }
  await see('已达上限')
  await tap('确认')
  await tryPassword('123456')
  await eventually(() => expect(shell.sent('goRootEnter')).toEqual([{ type: 'goRootEnter' }]))
})

test('a password is accepted only if the server returns true, not the text "true"', async () => {
  const { shell } = await openAccount('/independentpwdmain', { pageType: '3' })
  vi.stubGlobal('fetch', () => Promise.resolve(Response.json({ status: 200, data: 'true' })))
  await tryPassword('123456')
  await see(WRONG)
  expect(shell.sent('goRootEnter')).toEqual([])
})

test('the password is not reported as wrong if the response is unreadable', async () => {
  const { backend } = await openAccount('/independentpwdmain', { pageType: '3' })
  backend.failNext('validatePassword', 'broken')
  await tryPassword('123456')
  await seeToast('服务器错误')
  expect(screenText()).not.toContain(WRONG)
})

test('the return key does not send a password that is too short', async () => {
  const { backend } = await openAccount('/independentpwdmain', { pageType: '3' })
  for (const password of ['short', 'long-enough']) {
    await typeInto('请输入密码', password)
    inputOf('请输入密码').form?.dispatchEvent(new Event('submit'))
  }
  await see(WRONG)
  expect(backend.requestsTo('validatePassword').map(({ body }) => body)).toEqual([
    { password: 'long-enough' },
  ])
})

test.each([
  ['a first unit password', '/independentpwdmain', 'modifyPassword', '确定,进入系统', '服务器超时'],
  [
    'a forgotten unit password',
    '/resetidenpendentpwd?validateCode=123456',
    ...(['modifyPassword', '确定,进入系统', '重置密码失败'] as const),
  ],
  [
    'the login password',
    `/loginpwdsetting2?validateCode=123456&mobile=${MOBILE}`,
    ...(['modifyPasswordByMobile', '确定', '服务器超时'] as const),
  ],
])('a new password is not sent twice if the first response was lost: %s', async (...row) => {
  const [, path, request, button, failureText] = row
  const { backend, shell } = await openAccount(path, undefined, 'liqiang')
  await Promise.all([sendEnterpriseValidateCode(MOBILE), sendPersonalValidateCode(MOBILE)])
  for (const field of document.querySelectorAll('input')) await typeInto(field.placeholder, 'secret-12')
  backend.failNext(request, 'lost')
  await tap(button)
  await seeToast(failureText)
  await tap(button)
  await eventually(() => expect([...shell.sent('goRootEnter'), ...shell.sent('back')]).toHaveLength(1))
  expect(backend.requestsTo(request)).toHaveLength(1)
})

test.each(['/independentpwdmain', '/resetidenpendentpwd?validateCode=123456'])(
  'the user reads what a new unit password must look like (%s)',
  async (path) => {
    await openAccount(path, { mobile: MOBILE })
    await see('长度不少于8个字符')
  },
)

test('the user reads why the server refuses to replace a forgotten unit password', async () => {
  const { backend } = await openAccount('/resetidenpendentpwd?validateCode=123456')
  for (const field of document.querySelectorAll('input')) await typeInto(field.placeholder, 'secret-12')
  backend.failNext('modifyPassword', 400, { message: '验证码已失效，请重新获取' })
  await tap('确定,进入系统')
  await seeToast('重置密码失败：验证码已失效，请重新获取')
})

test('a wrong verification code does not open the next step', async () => {
  await openAccount('/forgetidependentpwd', { mobile: '13800000001' })
  await typeInto('验证码', '000000')
  await seeToast('验证码错误')
  expect(screenText()).not.toContain('重置单位访问密码')
})
