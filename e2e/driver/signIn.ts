import type { Frame } from 'playwright-core'
import { expect } from 'vitest'
import { see, tap } from './journey'
import { PATIENCE_MS, type Phone } from './phone'

export const fill = (page: Frame, placeholder: string, text: string) =>
  page.getByPlaceholder(placeholder, { exact: true }).fill(text)
export const agree = (page: Frame) => page.getByRole('checkbox').click({ position: { x: 24, y: 22 } })

/** Signs the user out, and returns the sign-in page. */
export async function signedOut(phone: Phone) {
  await phone.signOut()
  return phone.top('/mobilepwd')
}

export async function signInByPassword(page: Frame, account: string, password: string) {
  await fill(page, '请输入手机号或账号', account)
  await fill(page, '请输入密码', password)
  await agree(page)
  await tap(page, '登录')
}

/** Waits until this user is signed in and the home screen is open. */
export async function expectHomeOf(phone: Phone, realName: string) {
  await see(phone.screen, `你好，${realName}`)
  await expect.poll(phone.depth, { timeout: PATIENCE_MS }).toBe(0)
}

/**
 * Records everything that could contain a secret: URLs, the console, storages, and calls to the shell.
 * Returns a function that fails if one of the secrets is found there.
 */
export function watchTraces(phone: Phone, ...secrets: string[]) {
  const traces: unknown[] = []
  phone.screen.on('framenavigated', (frame) => traces.push(frame.url()))
  phone.screen.on('request', (request) => traces.push(request.url()))
  phone.screen.on('console', (message) => traces.push(message.text()))
  return async () => {
    const storagesOf = (frame: Frame) =>
      frame.evaluate(() => JSON.stringify([sessionStorage, localStorage, history.state]))
    // Accepts failures, because a web view that is closing may disappear before it can respond.
    traces.push(await Promise.allSettled(phone.screen.frames().map(storagesOf)))
    expect(JSON.stringify(traces)).toContain('Business-Token')
    expect(JSON.stringify([traces, await phone.stored(), await phone.calls()])).not.toMatch(
      new RegExp(secrets.join('|')),
    )
  }
}
